# Silas loses the beat, or thinks so.

background StoryStage
music BGM_Story
fade in black 0.6
title One Beat Late

show Silas centre serious
Silas (serious, voice sigh): Timekeeper. Good. I am resigning from the band, and I should like it noted at exactly nine fourteen.
show Coco left surprised
Coco (surprised, to Silas, voice oh): A tragedy! And nobody told me to bring the small curtains!
show Tobi right
Tobi (plain, to Silas, voice ask): Steady on. What's wilted?
Silas (sad): In the second chorus, I was late. I have not been late since the lightning. It is wearing off.
post vignette 0.5 1
Silas (sad, droop): Perfect time is all I have. Without it I am a man with unusual hair.
Tobi (plain, think): Second chorus. That'd be when the little girl in the front row started dancing.
Silas (serious, to Tobi): She was badly behind the beat. Her boots were too big. She was going to finish her spin after the music, all alone.
* So you waited for her. -> waited
* I saw. The lanterns waited too. -> lanterns

label waited
Silas (surprised, voice oh): I did not <b>decide</b> to. My hands simply... declined to go on without her.
goto lesson

label lanterns
Silas (surprised, voice oh): They did not go out? I assumed they had. I had my eyes shut, for shame.

label lesson
post vignette 0 1.5
Coco (laugh, twirl, to Silas, voice laugh): Darling, that's not a mistake, that's <b>timing</b>. My left hand has been trying to learn it for years.
Tobi (smile, voice hum): Clocks are on time. Pumpkins are ready when they're ready. Nobody ever cheered for a clock.
Silas (plain, think): Then the lightning gave me the beat. And that was...
Coco (smile, to Silas): That was you.
sound SE_Story SE_Story_Chime
effect StorySparkle on Silas at 0 1.4 -0.5
Silas (smile, nod): I withdraw my resignation. At nine sixteen.
Silas (laugh, voice laugh): Or thereabouts.
window hide
fade out white
