# The event story: the night of the paper comets.

background StoryRooftop
music BGM_Story
fade in black 0.6
title Night of the Paper Comets

show Odette centre sad
Odette (sad, voice sigh): Two hundred people on the rooftops, {player}, all because I said there would be a comet at midnight.
Odette (serious): I have checked my sums. It will be magnificent. It will also be next year. I forgot to carry a one.
show Juno left smile
Juno (smile, to Odette, voice hello): So we make our own! I've got a barrel of rockets and no particular plan.
show Coco right
Coco (smile, to Juno, bow): Put the barrel down, dear. This calls for theatre. What have we got a great deal of?
Odette (sleepy, think): Wrong calculations. About four hundred pages.
* Fold them. -> fold
* Just tell everyone the truth. -> truth

label truth
Odette (plain, nod): Yes. I shall write "Sorry, next year" on every page. It's the delivery that worries me.
Coco (laugh, voice laugh): Then we'll send it by air!

label fold
sound SE_Story SE_Story_Paper
> Coco folds. Juno dips each tail in lantern gold. You pass them from roof to roof, and beat the countdown on a chimney pot.
window hide
sound SE_Story SE_Story_Taps
wait 1.3
music BGM_Home
sound SE_Story SE_Story_LightUp
effect StoryComets
look Odette up
look Juno up
look Coco up
face Odette surprised
wait 2.5

look Juno up
look Coco up
Odette (surprised, voice oh): They're all going the wrong way. The tails should point away from the sun. It's completely unscientific.
Juno (smile, to Odette, voice ask): Are you crying?
Odette (touched, shy): I am observing. It makes the eyes water.
Coco (laugh, cheer, voice cheer): Listen to them cheer! The real one will have a hard act to follow.
Odette (smile, voice laugh): Same roof next year, {player}. I'll bring the comet. You check my sums.
window hide
fade out white
