# Pip's metronome gets away from her.

background StoryWorkshop
music BGM_Home
fade in black 0.6
title A Faster Metronome

show Pip left laugh
Pip (laugh, wave, voice hello): {player}! Perfect. Stand there. No, further from the spring. There.
show Rafe right
Rafe (plain, to Pip, voice ask): You said it was an emergency. I've left sixty buns alone with an oven.
Pip (smile, cheer): Behold, the Mark Nine! An ordinary metronome takes three minutes to get through a three-minute song. Mine does it in one.
Rafe (serious, refuse): That's not a better song, Pip. That's less song.
sound SE_Story SE_Story_Ticking
wait 1.6
sound SE_Story SE_Story_Bang
shake 26
effect StoryGlimmer at 0 120 scale 1.6
face Pip surprised
face Rafe surprised
> The Mark Nine walks off the bench, crosses the floor, and leaves through the cat flap.
Pip (surprised, voice oh): It has never done <b>that</b> before. Somebody write it down!
window hide
hide Pip
hide Rafe
stop StoryGlimmer
wait 1
wipe left StoryStreet 0.6

show Rafe left serious
show Pip right sad
post fringe 0.5 0.4
Rafe (serious, voice oh): The lanterns are following it! The whole street's flickering. My dough is rising in double time!
Pip (sad, voice sigh): There's no off switch. It made the box slower.
* Clap along, then slow down. -> clap
* Put a bread basket over it. -> basket

label clap
sound SE_Story SE_Story_Taps
> You match it, beat for beat. Then you ease off, and the little machine, glad of the company, eases off too.
post fringe 0 1
Pip (surprised): It <b>listened</b>. I didn't build that part.
goto after

label basket
sound SE_Story SE_Story_Bang
> In the warm dark, smelling of cinnamon, the ticking slows to a purr.
post fringe 0 1
Rafe (smile, nod): Works on apprentices, too.

label after
Pip (sad, to Rafe): I only thought, if the songs went quicker, we could fit more of them in before morning.
Rafe (smile, to Pip, voice hum): I know. But you can't bake bread in half the time at twice the heat. The waiting is an ingredient.
Pip (plain, think): The waiting is an ingredient...
effect StorySparkle on Pip at 0 1.4 -0.5
Pip (laugh, cheer, voice cheer): The Mark Ten! So slow that the festival <b>never ends!</b>
Rafe (surprised, startle, voice oh): ...My buns.
window hide
fade out white
