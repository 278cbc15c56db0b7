// Events by which other screens and features address the main screen.
#pragma once
#include "Classes/Logic/Game/CmdMgr.h"

// Defines the events through which other code reaches the main screen without including it. Each
// is a compile-time constant made of a number and the types of the values sent along. The types
// named in them are only declared here, which keeps this header light.
class BaseFrame;
class D_Control;
// An enum can be declared ahead like this only with its underlying type given. Its full definition
// must name int as well, or the code won't compile.
enum E_BtnFuncType : int;
enum E_GameFrame_TipType : int;
enum E_GameFrame_UIStyle : int;

// Numbers rise down the list with gaps, and none occurs twice; a new event needs a number of its
// own.
inline constexpr NC::Event<int, float, int> ChatStripMoved{4086};
inline constexpr NC::Event<> MainScreenReset{4232};
inline constexpr NC::Event<> MainScreenControlsReset{4234};
inline constexpr NC::Event<> AchievementsToPlay{4235};
inline constexpr NC::Event<E_GameFrame_UIStyle> MainScreenStyleWanted{4237};
inline constexpr NC::Event<E_BtnFuncType> ButtonEffectOver{4241};
inline constexpr NC::Event<u32, bool> BuildableCountTold{4242};
inline constexpr NC::Event<u32> SpellUnlocked{4243};
inline constexpr NC::Event<> HolidayGiftChanged{4248};
inline constexpr NC::Event<bool> BattleHallWanted{4249};
inline constexpr NC::Event<bool> HeroHallWanted{4250};
inline constexpr NC::Event<char> TipsCleared{4251};
inline constexpr NC::Event<> AttackWanted{4252};
inline constexpr NC::Event<E_GameFrame_TipType, int> TipChanged{4253};
inline constexpr NC::Event<bool> BuildingButtonsChanged{4254};
inline constexpr NC::Event<> MainScreenCompleted{4255};
inline constexpr NC::Event<bool> TaskBoxEnabled{4273};
inline constexpr NC::Event<bool> MainScreenToComplete{4277};
inline constexpr NC::Event<> FoldEverything{4278};
inline constexpr NC::Event<> ChatStripRestarted{4279};
inline constexpr NC::Event<D_Control*> HeroButtonTouched{4280};
inline constexpr NC::Event<> BuildingButtonsHidden{4281};
inline constexpr NC::Event<bool> HiddenButtonsChanged{4282};
inline constexpr NC::Event<bool> SnatchGiftShown{4284};
