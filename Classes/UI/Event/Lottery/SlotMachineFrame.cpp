/*
 * Runs the slot machine's screen from the state that Player_SlotMachine holds, which must be
 * updated before an answer is shown here. _pull sends the request; the answer redraws the screen,
 * puts the drawn gems behind the slate and starts _playPull. Its effect ends in _playEnd, where
 * the slate opens and the prize flies to the mail. m_line and m_prize carry the result from one
 * step to the next. _refresh stops the effects first, so it also cuts short a pull still playing.
 */
#include "Classes/UI/Event/Lottery/SlotMachineFrame.h"

#include "Classes/DBC/Phrase.h"
#include "Classes/Logic/Bag/CItemMgr.h"
#include "Classes/Logic/Event/Lottery/Player_SlotMachine.h"
#include "Classes/Logic/Game/AudioManager.h"
#include "Classes/Logic/Mail/MailRoom.h"
#include "Classes/Logic/Player/PlayerEvents.h"
#include "Classes/Logic/Tools/ToastFor.h"
#include "Classes/Logic/Tools/Tool_Layout.h"
#include "Classes/Logic/Tools/Tool_Time.h"
#include "Classes/Net/SessionEvents.h"
#include "Classes/UI/Bag/ItemInfoPopFrame.h"
#include "Classes/UI/Common/AlertFrame.h"
#include "Classes/UI/Common/Cells/D_ItemNewCanvas.h"
#include "Classes/UI/Common/FlyToMail.h"
#include "Classes/UI/Common/FrameManager.h"
#include "Classes/UI/Common/ShowRewardPopInfo.h"
#include "Classes/UI/Common/WriteTexts.h"
#include "Classes/UI/Event/ActivityExNewFrame.h"
#include "Classes/UI/Event/Lottery/BuyCoinsFrame.h"
#include "Classes/UI/Event/PrizePicture.h"
#include "Classes/UI/Reward/GetRewardFrame.h"
#include "engine/Action.h"
#include "uitoolkit/D_ListBox.h"
#include "uitoolkit/D_ProgressEx.h"

using namespace engine;

constexpr const char *Button = "FormCanvas.MainCanvas.GoBtn", *Reels = "FormCanvas.MainCanvas.GemCanvas",
                     *Bag = "FormCanvas.MainCanvas.BottomCanvas.BagImg",
                     *Gain = "FormCanvas.MainCanvas.BottomCanvas.AddLabel",
                     *TopLine = "FormCanvas.LeftCanvas.TopItemCanvs", *Lines = "FormCanvas.LeftCanvas.RewardListBox";

// May be null, so callers check it before they read from it.
static const MSG_RESP_SLOTMACHINE_INFO* machine() { return Player_SlotMachine::m_pThis->GetSlotMachineInfo(); }
static bool isOpen() { return machine() && machine()->state == SlotMachine_Open; }

// Needs a known machine; its callers have checked that. A gem id missing from the machine's list
// gets picture 0.
static void showGems(D_Canvas& canvas, const char* name, std::array<u8, 3> gems) {
    for (int n = 1; n <= 3; ++n) {
        int picture = 0;
        for (const SlotMachineGem gem : machine()->gems())
            if (gem.id == gems[size_t(n - 1)]) picture = gem.picture;
        canvas.Image(FormatText(name, {n}), "ui/res/SlotMachine/gem_%d.png", picture);
    }
}

void SlotMachineFrame::_initUI() {
    Click(
        "CloseBtn", [] { FrameManager::m_pThis->PopToMain(); }, Audio_None);
    Click(
        "BackBtn",
        [this] {
            Close(false);
            ActivityExNewFrame::m_pThis->Show(Events_Markets, 123, false);
        },
        Audio_None);
    TouchOutside("BackBtn");
    Click(Button, &SlotMachineFrame::_pull, Audio_None);
    Click("FormCanvas.MainCanvas.BuyBtn", &SlotMachineFrame::_buy, Audio_None);
    Click(Bag, &SlotMachineFrame::_openBag);
    m_lines.Bind(this, Lines, &SlotMachineFrame::_fillLine);
    HideLeftovers({"#CanvasModel"});
    // The layout's heights are read before any animation moves these controls; later runs start
    // again from them.
    m_buttonY = Get(Button)->getPositionY();
    m_gainY = Get(Gain)->getPositionY();
}

void SlotMachineFrame::_setText() {
    WriteTexts(*this, {{"FormCanvas.MainCanvas.FreeLabel", Phrase::Free},
                       {"FormCanvas.MainCanvas.BuyBtn.Txt", 121001},
                       {"TipLabel", 121010}});
}

void SlotMachineFrame::_initData() {
    Listen(SecondPassed, &SlotMachineFrame::_updateTime);
    // A free pull, coins or a bag may have come while the line was silent.
    Listen({DayBegun, SessionResumed}, [] { RequestSlotMachineInfo(); });
    _refresh();
    _showLines();
    // The gain may still have been fading when the screen was last closed.
    Visible(Gain, false);
    constexpr float High = 20;
    D_Control* button = Get(Button);
    // An endless movement from the last opening would add to the new one, and the steps are
    // relative, so the height is reset too.
    button->stopAllActions();
    button->setPositionY(m_buttonY);
    button->runAction(act::forever(act::sequence({act::moveBy(1.2f, {0, High}), act::moveBy(1.2f, {0, -High})})));
}

void SlotMachineFrame::Close(bool) {
    // Effects are stopped on the screen's controls, so a screen that isn't shown is left alone.
    if (!IsShow()) return;
    _stopEffects();
    BaseFrameTip::Close(false);
}

void SlotMachineFrame::Reflash() {
    if (!IsShow()) return;
    _refresh();
    _showLines();
}

// ---- the machine

void SlotMachineFrame::_refresh() {
    enum { Glow = 151, BagShines = 155, BagShakes };
    // Comes first, since the effects started below would be stopped as well. It also forgets the
    // prize of a pull still playing.
    _stopEffects();
    const auto* event = machine();
    auto& main = *Get<D_Canvas>("FormCanvas.MainCanvas");
    // The slate covers the reels again until the next pull has ended.
    main.Visible({{"GemCanvas.SlateImg", true},
                  {"FreeLabel", isOpen() && event->pulls},
                  {"NumCanvas.Num", event},
                  {"ThemeImg", event && event->theme},
                  {"DecorateCanvas", !event || !event->theme},
                  {"TimeCanvas.Label", isOpen()},
                  {"BottomCanvas.BagImg", event}});
    Visible({{"FormCanvas.LeftCanvas.TipImg", !isOpen()}, {Lines, isOpen()}, {TopLine, isOpen()}});
    // Depends on the machine being known, not on its being open, so that _pull can say that
    // nothing goes on.
    Get(Button)->SetTouchEnable(event);
    Get("FormCanvas.MainCanvas.BuyBtn")->SetTouchEnable(isOpen());
    Enable(Bag, isOpen());
    // Copes with an unknown machine itself and therefore runs before the return below.
    _showPoints();
    if (!event) return;
    if (event->theme) main.Image("ThemeImg", "ui/res/SlotMachine/theme_%d.png", int(event->theme));
    main.Text("NumCanvas.Num", "%d", int(event->coins));
    _playUIEffect(Button, {Glow});
    if (isOpen() && event->rewards) _playUIEffect(Bag, {BagShines, BagShakes});
    _updateTime(0);
}

void SlotMachineFrame::_showPoints() {
    const auto* event = machine();
    auto& bottom = *Get<D_Canvas>("FormCanvas.MainCanvas.BottomCanvas");
    const int full = event && event->state ? event->pointsOfBag : 0;
    // Points count towards the next bag: a score of 250 with 100 points a bag shows 50/100.
    // Without a bag size the division is skipped.
    const int points = full ? std::max(event->score, 0) % full : 0;
    // Remembered so that the answer to a pull can work out the gain.
    m_shownScore = event ? event->score : 0;
    bottom.Visible("Label", full);
    bottom.Text("Label", "%d/%d", points, full);
    auto* bar = bottom.Get<D_ProgressEx>("PointPro");
    // Keeps the bar's maximum above 0 when there is no bag size.
    bar->SetMaximum(std::max(full, 1));
    bar->SetContentValue(points);
    // Not every layout has this label.
    if (!bottom.GetControl("Full")) return;
    bottom.Visible("Full", event && event->rewards);
    bottom.Text("Full", "x%d", event ? int(event->rewards) : 0);
}

void SlotMachineFrame::_updateTime(float) {
    constexpr int Left = 40081;
    if (!machine() || !IsShow()) return;
    TextId("FormCanvas.MainCanvas.TimeCanvas.Txt", isOpen() ? Left : Phrase::NotOpenToYou);
    if (!isOpen()) return;
    Text("FormCanvas.MainCanvas.TimeCanvas.Label", FormatTimeLeft(ActivityExNewFrame::m_pThis->GetAcTime(123)));
}

// ---- the prizes: the best above the list, and the prize of all other gems at its end

void SlotMachineFrame::_showLines() {
    std::vector<int> lines;
    const bool isShown = machine() && machine()->state;
    for (int line = 1; isShown && line < int(machine()->lines().size()); ++line) lines.push_back(line);
    if (isShown) lines.push_back(Others);
    m_lines.BindItemDatas(std::move(lines));
    if (isShown && !machine()->lines().empty()) _fillLine(*Get<D_Canvas>(TopLine), 0);
}

void SlotMachineFrame::_fillLine(D_Canvas& cell, int line) {
    constexpr int OtherGems = 121000;
    if (!machine()) return;
    cell.Visible("GemCanvs", line != Others);
    // A cell may have shown Others before, so that part is hidden for an ordinary line.
    if (line != Others) cell.HideLeftovers({"NonCanvs"});
    if (line == Others) {
        cell.Visible("NonCanvs");
        cell.TextId("NonCanvs.Label", OtherGems);
        cell.Get("NonCanvs")->SetTouchEnable(true);
        cell.Click("NonCanvs", [this] {
            // Checked again, as the click comes long after the cell was filled.
            if (machine()) _list(machine()->others());
        });
        return CentreRow(cell.Get<D_Canvas>("NonCanvs"), 0);
    }
    constexpr int AsPrize = 5;
    const SlotMachineLine row = machine()->lines()[size_t(line)];
    const TypeResInfoBig reward{GoodsKind::Item, row.prize.item, row.prize.count};
    D_ItemNewCanvas& prize = PrizePicture(*cell.Get<D_Canvas>("GemCanvs"), "Item");
    prize.SetTouchEnable(true);  // tells what it is
    prize.SetTypeResInfoBig(reward, false);
    prize.SetQualityVisible(false);
    // Captures the reward by value, because the local one is gone when the click comes.
    prize.SetCallback([=, this](D_Control*) { return ShowRewardPopInfo(reward, this, AsPrize), true; }, true);
    cell.Text("GemCanvs.Num", "x%d", int(row.prize.count));
    showGems(cell, "GemCanvs.Img_%d", row.gems);
}

void SlotMachineFrame::_list(const RecordList<SlotMachineGoods>& goods) {
    constexpr int Item = 6;
    constexpr E_ItemInfoPopFrame Prizes{6};
    std::vector<ItemInfoPopFrame_ItemInfo> entries;
    for (const SlotMachineGoods one : goods) entries.push_back({Item, one.count, one.item});
    SetPopFrame(ItemInfoPopFrame::m_pThis);
    ItemInfoPopFrame::m_pThis->Show(entries, Prizes, 0);
}

D_Canvas* SlotMachineFrame::_lineCanvas(int line) {
    if (line == 0) return Get<D_Canvas>(TopLine);
    return m_lines.GetCellByIndex(line == Others ? int(m_lines.GetItems().size()) - 1 : line - 1);
}

// ---- buttons

void SlotMachineFrame::_pull() {
    enum { Free, Paid };
    if (!machine() || Refuse(!machine()->state, Phrase::NothingGoesOn)) return;
    // Free pulls are used before coins. With neither left, the alert offers to buy coins.
    if (!machine()->pulls && !machine()->coins) return AlertFrame::m_pThis->Show(Alert_SlotMachineCoins, true);
    // For a paid pull the server looks for room itself.
    if (!machine()->pulls || HasMailRoom()) RequestSlotMachinePull(machine()->pulls ? Free : Paid);
}

void SlotMachineFrame::_buy() {
    constexpr int Most = 999, HoldsMost = 121009;
    // At 999 coins the form would have nothing left to offer, so the player is told instead.
    if (machine() && !Refuse(machine()->coins >= Most, HoldsMost)) DoShowBuyCoinsFrame();
}

void SlotMachineFrame::DoShowBuyCoinsFrame() {
    // A pop-up that is already open isn't replaced.
    if (GetPopFrame() && GetPopFrame()->IsShow()) return;
    SetPopFrame(BuyCoinsFrame::m_pThis);
    BuyCoinsFrame::m_pThis->Show(true);
}

void SlotMachineFrame::_openBag() {
    if (!machine()) return;
    // Without a bag to open, the click shows what one can contain.
    if (!machine()->rewards) return _list(machine()->bag());
    std::vector<ItemInfo> items;
    for (const SlotMachineGoods one : machine()->bag()) items.push_back({one.item, one.count});
    // Which prize comes is known only from the answer, so room is checked for everything the bag
    // can hold.
    if (!CItemMgr::m_pThis->CheckBunchItemsIsFull(items)) RequestSlotMachineReward(0, machine()->rewards);
}

// ---- answers

void SlotMachineFrame::RespSlotMachineBuyCoins(const MSG_RESP_SLOTMACHINE_BUYCOINS*) {
    if (IsShow()) _refresh();
}

void SlotMachineFrame::RespSlotMachineReward(const MSG_RESP_SLOTMACHINE_REWARD* message) {
    if (!IsShow()) return;
    // Redraws even after a refusal, so the screen shows the stored state again.
    _refresh();
    if (message->result) return;
    if (BaseFrame* popUp = GetPopFrame(); popUp && popUp->IsShow()) popUp->Close(false);
    const SlotMachineGoods prize = message->prize;
    GetRewardFrame::m_pThis->ShowRewards({{GoodsKind::Item, prize.item, prize.count}},
                                         GetRewardFrame::Source_SlotMachine);
}

void SlotMachineFrame::RespSlotMachinePull(const MSG_RESP_SLOTMACHINE_PULL* message) {
    constexpr int NoRoom = 4;
    if (!machine() || !IsShow()) return;
    ToastFor(message->result, {{NoRoom, Phrase::MailboxFull}});
    // Saved before _refresh overwrites it with the new score.
    const int score = m_shownScore;
    _refresh();
    if (message->result) return;
    showGems(*Get<D_Canvas>(Reels), "gem_%d", message->gems);
    // A score going from 120 to 135 shows +15; no gain shows nothing.
    if (const int gain = machine()->score - score; gain > 0) {
        D_Control* label = Get(Gain);
        // An earlier gain may still be rising and fading, so its movement, height, opacity and
        // visibility are reset.
        label->stopAllActions();
        label->setPositionY(m_gainY);
        label->setOpacity(255);
        label->setVisible(true);
        label->runAction(act::sequence({act::together({act::moveBy(1, {0, 10}), act::fadeOut(1)}), act::hide()}));
        Text(Gain, "+%d", gain);
    }
    if (!machine()->lines().empty()) _playPull(*message);
}

void SlotMachineFrame::_playPull(const MSG_RESP_SLOTMACHINE_PULL& pull) {
    enum { TopGlows = 147, RowGlows, Pulls, TopShines = 152, RowShines };
    enum { Rattle = 1055, Fanfare };
    // Stands unless a line matches the drawn gems exactly; if several do, the last one counts.
    m_line = Others;
    m_prize = pull.prize;
    for (int line = 0; const SlotMachineLine row : machine()->lines()) {
        if (row.gems == pull.gems) m_line = line;
        ++line;
    }
    if (D_Canvas* row = _lineCanvas(m_line))
        _playUIEffect(row, m_line ? std::vector<u16>{RowGlows, RowShines} : std::vector<u16>{TopGlows, TopShines});
    m_sounds[0] = AudioManager::m_pThis->PlayEffect(Rattle);
    if (m_line != Others) m_sounds[1] = AudioManager::m_pThis->PlayEffect(Fanfare);
    constexpr int AboveGlow = 1;
    // A negative result means that the effect didn't start and no callback will come, so the end
    // is played directly.
    if (_playUIEffect(Pulls, Button, AboveGlow, nullptr, {this, &SlotMachineFrame::_playEnd}) < 0) _playEnd(0);
}

// The slate opens, and the prize flies to the mail.
void SlotMachineFrame::_playEnd(int) {
    enum { Wins = 157, WinsMore, Reel, Flies = 161, Jackpot };
    // The effect may end after the screen has closed.
    if (!IsShow() || !machine()) return;
    // The gems were already set when the answer came; hiding the slate reveals them.
    Visible(std::string(Reels) + ".SlateImg", false);
    for (int n = 1; n <= 3; ++n) _playUIEffect(FormatText("%s.gem_%d", {Reels, n}), {Reel});
    if (m_line == 0) _playUIEffect(Reels, {Jackpot});
    if (m_line > 0) _playUIEffect(Reels, {WinsMore, Wins});
    // Zero when nothing was won, or when _stopEffects has cleared it since; then nothing flies.
    if (!m_prize) return;
    D_Canvas* row = _lineCanvas(m_line);  // null: out of sight
    // With the winning row scrolled out of sight, the prize starts from the list as a whole.
    D_Control* from = !row               ? Get(Lines)
                      : m_line == Others ? row->Get("NonCanvs.Item")
                                         : &PrizePicture(*row->Get<D_Canvas>("GemCanvs"), "Item");
    m_flights = FlyToMail(Get("FormCanvas"), {{from, {GoodsKind::Item, m_prize, 1}}}, {.size = 0.26f, .effect = Flies});
}

void SlotMachineFrame::_stopEffects() {
    // Cleared so that an ending which still arrives can't send the prize off.
    m_prize = 0;
    EndFlights(m_flights);
    // The exchange leaves 0 behind, so a sound isn't stopped twice.
    for (u32& sound : m_sounds) AudioManager::m_pThis->StopEffect(std::exchange(sound, 0));
    for (const char* part : {Button, Reels, Bag, TopLine}) Get(part)->StopUIEffect(true);
    for (int n = 1; n <= 3; ++n) Get(FormatText("%s.gem_%d", {Reels, n}))->StopUIEffect(true);
    // Rows out of sight may have no cell and are skipped.
    for (int row = 0; row < int(m_lines.GetItems().size()); ++row)
        if (D_Canvas* cell = m_lines.GetCellByIndex(row)) cell->StopUIEffect(true);
}
