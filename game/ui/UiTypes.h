// What others ask the dialogs, the prompts and the sounds for.
#pragma once
#include "engine/core/NamedEnum.h"
#include "engine/data/CodecFwd.h"

// The elements of the home screen that a dialog keeps in view.
NAMED_ENUM(FaceElementTypes, None, Currency_Coin, Currency_Gem, Currency_Festival = 4, Currency_Ticket = 8,
           Currency_Energy = 16, Challenge_Step = 32, Match_Booster = 64, Event_Room_Challenge_Step = 128,
           Currency_Pet_Coin = 256, Extra_Level_Energy = 512, Palace_Energy = 1024, Palace_Star = 2048,
           Palace_Ticket = 4096)
FLAGS(FaceElementTypes)
template <> const engine::Codec& engine::codec<FaceElementTypes>();

// Only a Popup makes the home screen's elements go. None and Panel are the same.
NAMED_ENUM(VDialogType, None, Panel = 0, Popup, Top)
template <> const engine::Codec& engine::codec<VDialogType>();

NAMED_ENUM(FlyCurveType, Bezier, Line)
NAMED_ENUM(VScreenFadeType, WHITE_FADE, CURTAIN_FADE, M3_BG, FESTIVAL_CHANGE, M3_BACK_TO_ROOM, PALACE, COUNT)

// Each of them can hold the music.
NAMED_ENUM(VWhereSwitchMusic, game, ad, room_finish)

// Rows of the audio table.
NAMED_ENUM(ButtonSound, None = -1, Open = 1, Close, Button, Invalid = 5, Switch = 2015, OpenGift = 2045,
           SwitchButton = 2104)
template <> const engine::Codec& engine::codec<ButtonSound>();
