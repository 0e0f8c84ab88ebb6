# Uses every command once: a sample for writers, and a check for developers.

background StoryStage
fade in black 0.5
music BGM_Home
title Every Command

show Juno left smile wave
show Wren right
load Pip
Juno (smile, to Wren, voice hello): Hello, {player}. This line has a face, a voice and someone to look at.
show Pip centre laugh
Pip (laugh, cheer): I was loaded while the story was already playing.
eyes Wren closed
mouth Wren smile
pose Wren nod instant
turn Juno front
look Juno down
item Pip all off
item Pip 0 on 0.5
voice Wren hum
> Narration has no name plate.
"Old Timekeeper" (window 1): A talker who is no hero, in the paper window for one line.
"TXT_GEN@CharaShortName_Yusha": This talker always gets the paper window.
window 1
font 1
Wren (nowait): Paper from now on. This line waits for the tap command below.
tap
window 0
font 0

sound SE_Story SE_Story_Bang
shake 20
effect StoryEmbers id 1
effect StorySparkle on Pip at 0 1.4 -0.5 scale 1.2 id 2
still Jacket_100100 360 360 at -620 260
Pip (surprised): A shake, two effects and a still picture.
stop StoryEmbers id 1
stop StorySparkle id 2
still hide
emoticon

post vignette 0.5 0.5
post grain 0.4 0.5
post fringe 0.6 0.5
post exposure 0.5 0.5
post bloom 4 0.5
post blur 180 0.5
Juno (surprised): Six post effects at once.
post vignette 0
post grain 0
post fringe 0
post exposure 0
post bloom 0
post blur 0

taps off
Wren (nowait): For two seconds, taps do nothing.
wait 2
taps on
window hide
hide Pip 0
unload Pip
crossfade StoryHarbour 0.5
wipe up StoryStreet 0.4
wipe down StoryWorkshop 0.4
wipe left StoryRooftop 0.4
wipe right StoryStreetDark 0.4
fade out black 0.3
fade in black 0.3
fade out white 0.3
fade in white 0.3
monologue white 0.4
~ A monologue on white.
monologue off 0.4

Juno (smile, voice ask): How shall we end?
* Just end. -> done
* Go home without marking it read. -> unread
* Ask for my name and avatar again.
register
goto done

label unread
end unread

label done
Wren (smile, wave): That's all of them.
music stop 0.5
fade out white 0.5
end
