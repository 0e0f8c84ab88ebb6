# A letter without an address.

background StoryHarbour
music BGM_Story
fade in black 0.6
title Return to Sender

show Nell centre sad
Nell (sad, voice sigh): Eleven years on the post round, {player}, and I have never brought a letter back. Until this one.
Nell (plain): No name. No street. All it says is, "To whoever hums by the water on Thursdays."
hide Nell 0.3
wait 0.4
show Nell left
show Ansel right sleepy
Ansel (sleepy, voice hum): Could you two worry more quietly? The static's just getting to the good bit.
Nell (smile, to Ansel, voice ask): Ansel, you're always down here. I can't open it, of course. But I can hum how it feels. Listen.
sound SE_Story SE_Story_Tune
face Nell closed
wait 2.6
Ansel (surprised, voice oh): That's the tune! That's what the static sings! I've taken nine radios apart looking for it.
Nell (plain, to Ansel, think): And when do you hear it?
Ansel (plain, to Nell): Oh, only when I'm testing the transmitter. Out here on the pier. Once a week or so.
* What day would that be, Ansel? -> day
* Take your headphones off a moment. -> headphones

label day
Ansel (puzzled, think): Thursdays, as a rule. Why is everyone looking at me?
goto found

label headphones
> He does. The radio is off. The tune goes on for two more bars before he notices where it's coming from.

label found
Nell (laugh, to Ansel, voice laugh): It's you! You hum while you solder, and you've been broadcasting it to the entire sea!
sound SE_Story SE_Story_Paper
Nell (smile, bow): One letter. Sign here, please.
window hide
wait 0.6
monologue black
~ I work nights on the lightship, twelve miles out.
~ Most of what I hear is weather. On Thursdays there is you.
~ Please don't ever get that radio fixed.
monologue off

Ansel (touched, voice hum): ...
Ansel (bashful, shy): Nell? What does a stamp cost, for twelve miles of water?
Nell (laugh, voice cheer): For this one, nothing. I've always wanted to try the bicycle on a boat.
window hide
fade out white
