# Wren's own story.

background StoryHarbour
monologue black 0
music BGM_Story
~ After the last song, one singer is always missing.
monologue off 1.2
title The Low Note

show Wren centre closed
wait 0.8
Wren (plain, voice hum): {player}. Found me. Sit, if you like. Plank's dry.
Wren (plain): Juno thinks I'm quiet because I'm mysterious. Don't tell her. It's only habit.
Wren (sad): School choir. I was seven. Everyone went up, I went down. Teacher asked if I'd mind just moving my lips.
* That was unkind. -> unkind
* What did you do? -> did

label unkind
Wren (plain, nod): She had a concert to save. But yes.
goto fog

label did
Wren (closed): Moved my lips. Three years. Got good at it.

label fog
window hide
post grain 0.35 1
post vignette 0.45 1
wait 1
Wren (serious): Then the big fog. Dad out in the boat. Lamp no use, and the bell rope snapped in my hand.
Wren (serious, droop): Couldn't reach the bell. So I stood under it and shouted. Only it came out as a note. The low one.
sound SE_Story SE_Story_Bell
shake 8
look Wren up
Wren (surprised): And the bell hummed back. Same note. Two tons of bronze, and it had been waiting for somebody to ask.
post grain 0 1.5
post vignette 0 1.5
Wren (smile): Held it till I saw his bow lamp. He said it was like being called in for supper by the sea.
Wren (plain): So I come down, nights. Sing it once. In case anyone's still out.
Wren (bashful, shy, voice ask): Never had anyone count me in, though.
> You tap four slow beats on the plank.
sound SE_Story SE_Story_Taps
window hide
face Wren closed
pose Wren sing
wait 1.4
sound SE_Story SE_Story_Bell
effect StoryEmbers
wait 2
Wren (laugh, voice laugh): Hm. Better. Same time tomorrow.
window hide
fade out white
