/*
 * Runs the main screen of the board game: draws the player's event data, opens the other windows
 * and starts rolls. m_info is the screen's own copy of that data; CheckShow renews it and the
 * refresh methods draw from it. A click on the dice only sets m_roll to Roll_Wanted; Update then
 * calls _goOn, which sends the request and moves the roll on. Until EndRolls sets Roll_None again,
 * buttons that ask _mayAct do nothing. _rest relies on m_info, so a fresh copy has to be taken
 * before it.
 */
#include "Classes/UI/Event/Monopoly/MonopolyMainFrame.h"

#include "Classes/DBC/Phrase.h"
#include "Classes/DBC/StaticDB_Monopoly.h"
#include "Classes/Logic/Event/Monopoly/Player_Monopoly.h"
#include "Classes/Logic/Event/TimedEvents.h"
#include "Classes/Logic/Player/PlayerEvents.h"
#include "Classes/Logic/Player/ServerTime.h"
#include "Classes/Logic/Tools/ToastFor.h"
#include "Classes/Logic/Tools/Tool_Layout.h"
#include "Classes/Logic/Tools/Tool_Time.h"
#include "Classes/Logic/scene/UIEffectPlayer.h"
#include "Classes/Net/NetCenter/ActivityHandler.h"
#include "Classes/Net/SessionEvents.h"
#include "Classes/UI/Common/AlertSimpleFrame.h"
#include "Classes/UI/Common/FrameManager.h"
#include "Classes/UI/Event/EventShopFrame.h"
#include "Classes/UI/Event/Monopoly/MonopolyBuyDiceFrame.h"
#include "Classes/UI/Event/Monopoly/MonopolyFightFrame.h"
#include "Classes/UI/Event/Monopoly/MonopolyGiftFrame.h"
#include "Classes/UI/Event/Monopoly/MonopolyLotteryFrame.h"
#include "Classes/UI/Event/Monopoly/MonopolyLuckyDiceFrame.h"
#include "Classes/UI/Event/Monopoly/MonopolyQuickShakeFrame.h"
#include "Classes/UI/Event/Monopoly/MonopolyRankFrame.h"
#include "Classes/UI/Reward/ResTipInfoPopFrame.h"
#include "engine/Action.h"
#include "localdata/UserSettings.h"
#include "uitoolkit/D_Canvas.h"
#include "uitoolkit/D_Image.h"
#include "uitoolkit/D_Label.h"

using namespace engine;

constexpr const char *Tick = "CanvasBottomBtn.CanvasCheckBox.CheckBox.ImageCross", *Roll = "CanvasBottomBtn.BtnDice",
                     *Lucky = "CanvasBottomBtn.BtnLuckyDice";

static Player_Monopoly& player() { return *Player_Monopoly::m_pThis.get(); }

void MonopolyMainFrame::Show(int type, int activity) {
    BaseFrame2::Show();
    // CheckShow may already have ended the screen because the event is over; type and id are then
    // left as they were.
    if (!CheckShow()) return;
    m_type = type;
    m_activity = activity;
}

// Collects the controls of each place once, so that later code need not search by path. The layout
// counts places from 1 and the array from 0: "Map.A_1" is m_places[0].
void MonopolyMainFrame::_bindBoard() {
    const auto canvas = [this](const std::string& path) { return Get<D_Canvas>(path); };
    for (int i = 0; i < MonopolyPlaces; ++i) {
        const std::string path = FormatText("Map.A_%d", {i + 1});
        m_places[size_t(i)] = {canvas(path),
                               canvas(path + ".CanvasEffectGrid"),
                               canvas(path + ".CanvasEffect1"),
                               canvas(path + ".CanvasEffect2"),
                               Get(path + ".b"),
                               Get(path + ".label")};
        // The resting height has to be read before the icon starts to bob; Close and
        // _refreshMapItems put the icon back to it.
        if (const D_Control* icon = m_places[size_t(i)].icon) m_places[size_t(i)].iconY = icon->getPositionY();
    }
}

void MonopolyMainFrame::_initUI() {
    _bindBoard();
    Get("CanvasShakeDice")->SetZoomEnable(false);
    Click("Close", [this] { Close(false); });
    for (const char* resource : {"Item_1.Res", "Item_2.Res"})
        Click(resource, [this](D_Control* picture) {
            // The picture's tag is the id of the resource, which _refreshResItems uses as well.
            // Looking at it is still allowed on the last day.
            if (_mayAct(true)) ResTipInfoPopFrame::m_pThis->Show(picture->getTag());
        });
    Click("#Store", [this] {
        if (_mayAct(true)) EventShopFrame::m_pThis->Show(Shop_BoardGame);
    });
    Click("#Rank", [this] {
        if (_mayAct(true)) MonopolyRankFrame::m_pThis->Show(true);
    });
    Click("#Lottery", [this] {
        if (_mayAct(true)) MonopolyLotteryFrame::m_pThis->Show();
    });
    Click("GiftBag", [this] {
        if (_mayAct()) MonopolyGiftFrame::m_pThis->Show(true);
    });
    Click("BtnFight", [this] {
        if (!_mayAct()) return;
        RequestAcMonopolyBattleInfo();
        MonopolyFightFrame::m_pThis->Show(true);
    });
    Click("BtnQuickShake", [this] {
        constexpr int TenAtOnce = 192552;
        // The quick window opens only from the notice's callback, after the notice has been shown.
        if (_mayAct())
            AlertSimpleFrame::m_pThis->Show(Phrase::Notice, TenAtOnce,
                                            [] { MonopolyQuickShakeFrame::m_pThis->Show(true); });
    });
    Click(Lucky, [this] {
        constexpr int NoLuckyDice = 192525;
        // The count is tested after _mayAct, so a player who may not act at all is not told about
        // missing lucky dice.
        if (_mayAct() && !Refuse(!m_info.luckyDice, NoLuckyDice)) MonopolyLuckyDiceFrame::m_pThis->Show(true);
    });
    Click(Roll, &MonopolyMainFrame::_onClickDice);
    Click("CanvasBottomBtn.BtnBuy", &MonopolyMainFrame::_onClickBuyDice);
    Click("CanvasBottomBtn.CanvasCheckBox.CheckBox", &MonopolyMainFrame::_onClickCheckBox);
    HideLeftovers({"Model"});
}

void MonopolyMainFrame::_initData() {
    Refresh();
    // The tick shows the choice that _onClickCheckBox stored with the player, not whether dice are
    // rolling by themselves now.
    Visible({{Tick, player().GetMonopolyAutoCheck()}, {"CanvasShakeDice", false}});
    Listen(FramePassed, &MonopolyMainFrame::Update);
    Listen({DayBegun, SessionResumed}, &MonopolyMainFrame::_updateInitDailyData);  // a roll's answer may be lost
    // A change of the events drops the roll in progress and frees the dice buttons, which would
    // otherwise wait for an answer.
    Listen(EventChanged, &MonopolyMainFrame::EndRolls);
}

void MonopolyMainFrame::Close(bool animated) {
    if (!IsShow()) return;
    BaseFrame2::Close(animated);
    // The walk, the die and the window timer run callbacks on this screen, so they must not
    // outlive it.
    _stopWalk();
    // The set is emptied before the loop, so a flight that reports its end while being stopped
    // cannot change the set being walked through.
    for (int flight : std::exchange(m_flights, {})) UIEffectPlayer::GetInstance()->StopEffect(flight, 1);
    for (const Place& place : m_places) {
        // A place without a canvas has no other controls either, so this one test covers all the
        // pointers used below.
        if (!place.canvas) continue;
        _stopUIEffect(place.landing);
        _stopUIEffect(place.first);
        _stopUIEffect(place.second);
        place.icon->stopAllActions();
        // Stopping the bobbing leaves the icon at a chance height; without this the next bobbing
        // would start from there.
        place.icon->setPositionY(place.iconY);
        place.canvas->ResetEffectTags({});
        place.second->ResetEffectTags({});
    }
}

// ---- what the player has

bool MonopolyMainFrame::CheckShow() {
    // More than a test: each successful call replaces m_info, and with it the counts that a roll
    // has lowered and the state that Update has set.
    if (!IsShow()) return false;
    m_info = player().GetMonopolyInfo();
    if (m_info.state == Monopoly_Open || m_info.state == Monopoly_LastDay) return true;
    FrameManager::m_pThis->EndScreen(this);
    return false;
}

// The screens above may have changed the player's goods, and a roll may have been answered meanwhile.
void MonopolyMainFrame::ShowFrame() {
    // Only a return from hidden to shown resets the board. If the screen was visible all along,
    // _rest would cut off a roll in progress.
    const bool wasShown = IsShow();
    BaseFrame2::ShowFrame();
    if (wasShown || !IsShow()) return;
    m_info = player().GetMonopolyInfo();
    _rest();
}

void MonopolyMainFrame::Refresh() {
    if (!CheckShow()) return;
    _rest();
    // Fills in the time at once instead of waiting for the next FramePassed. No roll can start
    // here, since _rest has set Roll_None.
    Update(0);
}

// Stops all movements: the figure stands where the server has it.
void MonopolyMainFrame::_rest() {
    // The roll ends before its actions are stopped: those actions would have moved m_roll on, and
    // without them it would hang in its stage.
    EndRolls();
    _stopWalk();
    // The server counts places from 1: place 5 becomes index 4. A place of 0 gives -1, which is
    // raised to 0, and too large a number ends at the last place.
    m_place = std::clamp(m_info.place - 1, 0, MonopolyPlaces - 1);
    _initRole();
    _refreshMapItems();
    _refreshResItems();
    _refreshDiceLabel();
    _refreshRoundLabel();
}

void MonopolyMainFrame::Update(float) {
    constexpr i64 Day = 86400;
    if (!IsShow()) return;
    const i64 left = TimeLeft(player().GetEndTime());
    if (!left) return FrameManager::m_pThis->EndScreen(this);
    // The last day begins here by the clock, without word from the server: 86400 seconds left is
    // still open, 86399 is not. A fresh copy of m_info may say open again, so the test is repeated
    // on every update.
    if (left < Day && m_info.state == Monopoly_Open) m_info.state = Monopoly_LastDay;
    Text("Time", FormatTimeLeft(u32(left)));
    // This call drives the roll; without updates it would stay in Roll_Wanted, Roll_Shown or
    // Roll_Walked.
    _goOn();
}

void MonopolyMainFrame::_refreshMapItems() {
    constexpr float Seconds = 1.3f;
    const float high = GetFixedSize(10);
    enum { Crown = 585, Gate, Flag = 589, Pair = 591 };
    // Old effects are cleared first, so an empty list simply switches the lights off.
    const auto lights = [](D_Canvas* canvas, std::vector<u16> effect) {
        canvas->ResetEffectTags({});
        if (!effect.empty()) canvas->ResetEffectTags(effect);
    };
    for (int i = 0; i < MonopolyPlaces; ++i) {
        const Place& place = m_places[size_t(i)];
        if (!place.canvas) continue;
        const int type = StaticDB::GetMonopolyGridsConfig(u32(i));
        const T_MonopolyGrideType* info = StaticDB::GetMonopolyGridTypeConfig(u16(type));
        // These places are marked by an effect from the lights below, so their icon and label are
        // hidden.
        const bool isLit = type == Grid_Start || type == Grid_Gate || type == Grid_Double || type == Grid_AllAttributes;
        const bool isHero = type == Grid_Hero, hasHeroes = !StaticDB::GetMonopolyConfig().Hero.empty();
        place.icon->setVisible(info && !isLit && (!isHero || hasHeroes));
        place.label->setVisible(info && !isLit && !isHero && type != Grid_Cards);
        if (!info) continue;
        place.canvas->Image("b", info->LatticeIcon);
        if (type >= Grid_Stall && type <= Grid_LastAttribute) {
            // GetGridLevel takes the place counted from 1, while GetMonopolyGridsConfig above
            // takes it from 0.
            _showLevel(i, Player_Monopoly::GetGridLevel(m_info, i + 1));
        } else {
            const T_MonopolyGridLv* level = StaticDB::GetMonopolyGridLvConfig(u16(type), 1);
            // Places without a level show the amount of their first reward, or "X1" if the table
            // has no reward for them.
            place.canvas->Text("label", "X%d", level && !level->rewards.empty() ? level->rewards[0].amount : 1);
        }
        lights(place.canvas, type == Grid_Gate            ? std::vector<u16>{Gate}
                             : type == Grid_AllAttributes ? std::vector<u16>{Crown}
                                                          : std::vector<u16>{});
        lights(place.second, type == Grid_Start    ? std::vector<u16>{Flag}
                             : type == Grid_Double ? std::vector<u16>{Pair}
                                                   : std::vector<u16>{});
        // A refresh must not add a second bobbing to a running one: both are relative moves, and
        // the icon would swing twice as far.
        if (!isHero || place.icon->runningActions()) continue;
        place.icon->setPositionY(place.iconY);
        // Up and down cancel out, so after each round of 2.6 seconds the icon is back at iconY.
        place.icon->runAction(
            act::forever(act::sequence({act::moveBy(Seconds, Point(0, high)), act::moveBy(Seconds, Point(0, -high))})));
    }
}

// Redraws the levels alone and leaves icons, lights and bobbing as they are; enough after ten
// rolls at once, when only levels can have changed on the board.
void MonopolyMainFrame::_refreshMapItemLv() {
    for (int i = 0; i < MonopolyPlaces; ++i) {
        const int type = StaticDB::GetMonopolyGridsConfig(u32(i));
        if (type >= Grid_Stall && type <= Grid_LastAttribute)
            _showLevel(i, Player_Monopoly::GetGridLevel(m_info, i + 1));
    }
}

void MonopolyMainFrame::_refreshResItems() {
    constexpr int Challenges = 169;
    if (!IsShow()) return;
    for (const std::string item : {"Item_1", "Item_2"})
        Text(item + ".Num", "%d",
             Get(item + ".Res")->getTag() == Challenges ? int(m_info.challenges) : int(m_info.dumplings));
}

void MonopolyMainFrame::_refreshDiceLabel() {
    // As long as free rolls are left they are used first, so the count of dice and the button to
    // buy more stay hidden.
    const bool isFree = m_info.freeRolls;
    Visible({{"CanvasBottomBtn.BtnDice.LabelFree", isFree},
             {"CanvasBottomBtn.BtnDice.LabelFree2", isFree},
             {"CanvasBottomBtn.BtnDice.LabelConsume", !isFree},
             {"CanvasBottomBtn.BtnBuy", !isFree},
             {"BtnQuickShake", StaticDB::GetMonopolyConfig().Quick < m_info.dice}});
    Text("CanvasBottomBtn.BtnDice.LabelFree2", "%d/%d", int(m_info.freeRolls), StaticDB::GetMonopolyConfig().FreeNum);
    Text("CanvasBottomBtn.BtnDice.LabelConsume", "%d", int(m_info.dice));
    Text("CanvasBottomBtn.BtnLuckyDice.Label", "%d", int(m_info.luckyDice));
}

void MonopolyMainFrame::_refreshRoundLabel() {
    constexpr Color Some{255, 219, 19}, None{255, 255, 255};
    constexpr float Gap = 10;
    Text("CanvasInfo.LabelValue", "%d", int(m_info.rounds));
    Get<D_Label>("CanvasInfo.LabelValue")->SetColor(m_info.rounds ? Some : None);
    // The row is centred last because the number just written may have changed its width.
    CentreRow(Get<D_Canvas>("CanvasInfo"), Gap);
}

void MonopolyMainFrame::_refreshBtnState(bool enabled) {
    // Only the two buttons that start a roll are switched off; the others are held back by
    // IsRolling in _mayAct.
    for (const char* button : {Roll, Lucky}) Get(button)->SetTouchEnable(enabled);
}

void MonopolyMainFrame::_updateInitDailyData() {
    // Asks for the event's data again with the type and id kept by Show, provided the screen is
    // still among the manager's frames.
    if (FrameManager::m_pThis->GetFrameIndex(this) >= 0) RequestAcTag(m_type, m_activity, 0);
}

void MonopolyMainFrame::Server_RespAcMonopolyBuyDice() {
    if (CheckShow()) _refreshDiceLabel();
}

void MonopolyMainFrame::Server_RespAcMonopolyExchange() {
    if (!CheckShow()) return;
    _refreshDiceLabel();
    _refreshResItems();
}

// ---- buttons

bool MonopolyMainFrame::_mayAct(bool alsoOnLastDay) {
    constexpr int LastDay = 175023, RollsByItself = 192540;
    // The tests below run in order and stop at the first that fails. The last day and automatic
    // dice are refused with a text, a roll in progress without one.
    const bool isLastDay = m_info.state == Monopoly_LastDay;
    if (m_info.state != Monopoly_Open && !isLastDay) return false;
    return !Refuse(isLastDay && !alsoOnLastDay, LastDay) && !Refuse(m_isAuto, RollsByItself) && !IsRolling();
}

void MonopolyMainFrame::_onClickDice() {
    constexpr int NoDice = 192524;
    if (!_mayAct() || Refuse(!m_info.freeRolls && !m_info.dice, NoDice)) return;
    _refreshBtnState(false);
    // m_isAuto says that the dice go on by themselves, m_resumes that the next roll may follow
    // right after landing. _land clears the latter for places that have to finish first.
    m_isAuto = m_resumes = Get(Tick)->isVisible();
    // Nothing is sent yet: the next Update finds this stage, and _goOn sends the request.
    m_roll = Roll_Wanted;
}

void MonopolyMainFrame::_onClickBuyDice() {
    if (!_mayAct()) return;
    // Once diceBought has reached the limit in BuyDice[1], the gift window is offered instead:
    // with a limit of 5, the fifth die bought brings the change.
    m_info.diceBought < StaticDB::GetMonopolyConfig().BuyDice[1] ? MonopolyBuyDiceFrame::m_pThis->Show(true)
                                                                 : MonopolyGiftFrame::m_pThis->Show(true);
}

void MonopolyMainFrame::_onClickCheckBox() {
    // Either click ends a running series, but not the roll under way, which finishes and then
    // calls EndRolls. A new tick counts from the next click on the dice. _mayAct is not asked, as
    // it would refuse while the dice roll by themselves.
    m_isAuto = false;
    const bool rolls = !Get(Tick)->isVisible();
    Visible(Tick, rolls);
    player().SetMonopolyAutoCheck(rolls);
    SaveLocalFile();
}
