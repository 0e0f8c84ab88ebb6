# The opening. A new player reads it first, and gives a name and an avatar halfway through.

background StoryStreetDark
monologue black 0
music BGM_Story
~ Once a year, a street by the sea stays up all night to sing.
~ You only came because you missed the last ferry.
monologue off 1.5
title The First Lantern

show Juno centre serious
Juno (serious, fist, voice ask): Light. Come on, light. I've asked nicely, I've asked loudly, and I'm down to my last match.
show Odette left sleepy
Odette (sleepy, to Juno, voice sigh): They don't take matches, Juno. They didn't take the other forty, either.
show Wren right
Wren (plain, voice hum): Six hundred lanterns. None lit. Guests in an hour.
Odette (plain, think): They burn on rhythm. Someone keeps time, the street glows. And our Timekeeper has retired to keep bees.
> It is none of your business. You lean on the gate, and your fingers tap along with the harbour bell.

sound SE_Story SE_Story_Taps
wait 1.2
sound SE_Story SE_Story_Chime
effect StoryGlimmer at -897 437
effect StoryLantern at -897 437
face Juno surprised
face Odette surprised
face Wren surprised
look Juno up
look Odette up
look Wren up
wait 1.4

Wren (surprised, voice oh): One lit.
Juno (laugh, cheer, voice cheer): You! By the gate! Whatever you just did, never stop doing it!
* I was only tapping. -> modest
* You're welcome. -> bold

label modest
Odette (smile): "Only." I have watched comets with worse timing.
goto name

label bold
Wren (smile, nod): Confident. Good. Keep that.

label name
Juno (smile, wave, voice hello): I'm Juno, I light things. That's Odette, she counts stars. That's Wren, she's saving her words for the chorus.
Juno (smile, voice ask): And you are? Come under the lantern, where we can see you!
window hide
wait 1
register
goto named

# A game that was closed after the name goes on here.
label registered
background StoryStreetDark
music BGM_Story
show Juno centre
show Odette left
show Wren right
effect StoryLantern at -897 437
fade in white 1

label named
Juno (laugh, voice cheer): {player}! That'll look wonderful on a poster.
Odette (plain, talk, voice hum): Here is the whole job. We sing. Notes appear along the lane. You meet each one at the moment it's due.
Wren (plain): Miss one, we keep singing. Nobody sinks.
Juno (wink, nod): Try it. Four beats, on the gate. One, two, three...
window hide

sound SE_Story SE_Story_Taps
wait 1.3
sound SE_Story SE_Story_LightUp
music BGM_Home
face Juno surprised
face Odette surprised
face Wren surprised
crossfade StoryStreet 1.6
stop StoryLantern
effect StoryEmbers
effect StorySparkle on Juno at 0 1.4 -0.5

Odette (surprised, voice oh): ...Five hundred and ninety-nine, six hundred. Oh. I'm actually awake.
Wren (smile, voice laugh): Next ferry's at dawn, {player}. You could miss that one too.
Juno (laugh, cheer, voice cheer): Welcome to Tempolane, Timekeeper! The stage is this way. Run!
window hide
music stop 1.2
fade out white 1.2
end unread
