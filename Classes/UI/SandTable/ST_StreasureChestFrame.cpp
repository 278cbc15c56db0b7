/*
 * Sells the three locks of a treasure chest for blue essence and shows what lay behind them. A
 * purchase is booked before the server answers: BuyItem takes the price from the purse, notes it
 * in m_paid and sends the request. UpdateChest then clears the note, gives the price back if the
 * request was refused, or lets open() play the opening. What the slots show comes from the
 * PuzzlePlayer's chest through _refresh, which runs at each change of the Sand Table or the
 * essence and leaves a slot alone while its opening still plays.
 */
#include "Classes/UI/SandTable/ST_StreasureChestFrame.h"

#include "Classes/DBC/GetTextInfo.h"
#include "Classes/DBC/Phrase.h"
#include "Classes/DBC/StaticDB_Item.h"
#include "Classes/Logic/Bag/CItemMgr.h"
#include "Classes/Logic/Game/AudioManager.h"
#include "Classes/Logic/Player/PlayerEvents.h"
#include "Classes/Logic/Player/Player_Wealth.h"
#include "Classes/Logic/Player/ServerTime.h"
#include "Classes/Logic/SandTable/PuzzlePlayer.h"
#include "Classes/Logic/Tools/Tool_Time.h"
#include "Classes/Net/NetMessage.h"
#include "Classes/Net/SessionEvents.h"
#include "Classes/UI/Common/Cells/D_ItemNewCanvas.h"
#include "Classes/UI/Common/MsgInfoFrame.h"
#include "Classes/UI/Common/Swell.h"
#include "engine/Action.h"

namespace act = engine::act;

constexpr const char *Slots[] = {"OneCanvas", "TwoCanvas", "ThreeCanvas"}, *Shade = "ShadeBg", *About = "CanvasPop";

static const ChestInfo& chest() { return GetPuzzlePlayer()->GetChest(); }

// Locks whose answers are awaited count as opened, so that a second quick purchase already costs
// the next price. With one lock opened and one awaited the index is 2, the third price. The limit
// of 2 keeps the index inside the array when all three are opened or awaited.
int ST_StreasureChestFrame::_price() const {
    const std::array<u32, 3> prices = chest().prices;
    const int awaited = int(std::ranges::count_if(m_paid, [](const auto& paid) { return paid.has_value(); }));
    return int(prices[size_t(std::min(chest().GetOpened() + awaited, 2))]);
}

void ST_StreasureChestFrame::_initUI() {
    constexpr u16 Treasure = 38;
    for (int slot = 0; slot < 3; ++slot) {
        Click(std::string(Slots[slot]) + ".BuyBtn", [this, slot] { _click(slot); });
        Get<D_ItemNewCanvas>(std::string(Slots[slot]) + ".CanvasItem")
            ->SetCallback(
                [this](D_Control* cell) {
                    // While the window about an item is open, a tap on any of the three items
                    // closes it instead of changing its content.
                    const u32 item = static_cast<D_ItemNewCanvas*>(cell)->GetItemData().id;
                    _look(Get(About)->isVisible() ? 0 : u16(item));
                    return true;
                },
                true);
        Get(std::string(Slots[slot]) + ".BoxImage")->ResetEffectTags({Treasure}, false);
    }
    Get("ButtomCanvas.EssenceCanvas.Image")->setTag(ResourceType::BlueEssence);
    Click("ButtomCanvas.EssenceCanvas.Image", [this](D_Control* icon) { _IconClick(icon); });
    Image(Shade, "ui/res/shade.png");
    Get(Shade)->SetTouchEnable(true);
    // The shade lies over the slots and the window about an item one step above it, so a tap
    // beside that window reaches the shade and closes it.
    Get(Shade)->setZ(99);
    Get(About)->setZ(100);
    Click("CanvasPop.CloseImg", [this] { _look(0); });
    Click(
        Shade, [this] { _look(0); }, Audio_None);
}

void ST_StreasureChestFrame::_setText() {
    CoverWindow(Shade);
    TextId("CanvasPop.TitleLabel", Phrase::WhatItIs);
}

void ST_StreasureChestFrame::_initData() {
    constexpr int Title = 34427;
    SetTitle(GetTextInfo(Title));
    _look(0);
    m_paid = {};
    // An opening cut short leaves its item at a scale between 0.1 and 1, and _refresh would pass
    // over the slot as long as its actions run.
    for (const char* slot : Slots) {  // one may have been opening when the window was closed
        Get(std::string(slot) + ".CanvasItem")->stopAllActions();
        Get(std::string(slot) + ".CanvasItem")->setScale(1);
        _stopUIEffect(std::string(slot) + ".CanvasItem");
    }
    Listen({SandTableChanged, BlueEssenceChanged}, &ST_StreasureChestFrame::_refresh);
    Listen(SessionResumed, [this] {  // the answer may be lost, unless the request is still to go
        constexpr u16 Open = 2141;
        // With the notes gone the buttons can be pressed again and _price counts opened locks
        // only. A request still in the queue will get its answer, so its note has to stay.
        if (!NetMessage::Instance()->IsQueued(Open)) m_paid = {};
        _refresh();
    });
    _refresh();
}

void ST_StreasureChestFrame::_refresh() {
    constexpr int StaysFor = 40081;
    if (!IsShow()) return;
    const bool isEmpty = chest().GetOpened() == 3;
    // A chest with locks left closes when its time is over. An empty one stays, without countdown,
    // so that the player can look at what he got.
    if (!isEmpty && !TimeLeft(GetPuzzlePlayer()->GetChestEnd())) return Close(true);
    Visible("CountDown", !isEmpty);
    Text("CountDown", "%s %s", GetTextInfo(StaysFor),
         FormateTime(u32(TimeLeft(GetPuzzlePlayer()->GetChestEnd())), Time_Seconds, true));
    const int essence = int(my<Player_Wealth>()->GetBlueEssence());
    Text("ButtomCanvas.EssenceCanvas.Label", "%d", essence);
    const auto slots = chest().slots;
    for (size_t i = 0; i < slots.size(); ++i) {
        auto* slot = Get<D_Canvas>(Slots[i]);
        // Writing the slot now would hide the box and show the item before the sequence in open()
        // comes to that.
        if (slot->Get("CanvasItem")->runningActions()) continue;  // it is just opening
        // Null for a closed slot and for an item the tables don't know; both hide the item and its
        // name.
        const T_ItemInfo* info = slots[i].isOpen ? CItemMgr::GetItemDBInfo(slots[i].item) : nullptr;
        // open() leaves the picture of the open box behind, so the closed one is set anew each
        // time.
        slot->Image("BoxImage", "ui/res/defensivebattle/close_box.png");
        slot->Visible(
            {{"BoxImage", !slots[i].isOpen}, {"BuyBtn", !slots[i].isOpen}, {"CanvasItem", info}, {"LabelName", info}});
        slot->Enable("BuyBtn", !m_paid[i]);
        slot->Price("BuyBtn.NumLabel", _price(), essence);
        if (!info) continue;
        slot->Get<D_ItemNewCanvas>("CanvasItem")->SetItem({.id = info->Id, .count = slots[i].count});
        slot->TextId("LabelName", info->NameId);
    }
}

void ST_StreasureChestFrame::_look(u16 item) {
    const T_ItemInfo* info = CItemMgr::GetItemDBInfo(item);
    Visible({{Shade, info}, {About, info}});
    if (!info) return;
    Get<D_ItemNewCanvas>("CanvasPop.CanvasMain.CanvasItem")->SetItem(item);
    TextId("CanvasPop.CanvasMain.NameLabel", info->NameId);
    Text("CanvasPop.CanvasMain.TipLabel", CItemMgr::GetItemDesc(item, 1));
    Swell(*Get(About));
}

void ST_StreasureChestFrame::_click(int slot) {
    constexpr int BlueEssence = 34345;
    // The bag is checked before the essence, and a slot already paid for does nothing at all, not
    // even show a message.
    if (m_paid[size_t(slot)] || CItemMgr::m_pThis->CheckBagGridIsFull(1, this)) return;
    if (int(my<Player_Wealth>()->GetBlueEssence()) < _price())
        return MsgInfoFrame::m_pThis->ShowMsg(FormatText(GetTextInfo(Phrase::NotEnough), {GetTextInfo(BlueEssence)}));
    BuyItem(slot);
}

// Can be called without _click, so it checks the slot itself. The price has to be worked out
// before it is noted in m_paid, because _price counts the notes and would otherwise answer with
// the price of the lock after this one.
void ST_StreasureChestFrame::BuyItem(int slot) {
    if (slot < 0 || slot >= 3 || m_paid[size_t(slot)] || chest().slots[size_t(slot)].isOpen) return;
    // The balance is unsigned and would wrap around below zero. With 30 essence and a price of 50
    // only 30 are taken, and the same 30 are noted, so a refusal gives back exactly what was
    // taken.
    const int price = std::min(_price(), int(my<Player_Wealth>()->GetBlueEssence()));
    m_paid[size_t(slot)] = price;
    my<Player_Wealth>()->SetBlueEssence(my<Player_Wealth>()->GetBlueEssence() - u32(price));
    RequestChestOpen(slot);
    _refresh();
}

// What lay in the chest grows, and then takes its place.
static void open(D_Canvas& slot) {
    constexpr int Opening = 13, Shine = 14;
    constexpr u16 Creaking = 1041;
    constexpr float Stays = 0.6f, Grows = 0.2f;
    D_Control *box = slot.Get("BoxImage"), *item = slot.Get("CanvasItem");
    slot.Image("BoxImage", "ui/res/defensivebattle/open_box.png");
    slot.Visible({{"BoxImage", true}, {"CanvasItem", false}, {"LabelName", false}});
    box->PlayUIEffect(Opening, 1);  // the closed chest's light stays
    AudioManager::m_pThis->PlayEffect(Creaking);
    // The item starts at a tenth of its size, still hidden. After 0.6 seconds it appears in front
    // of the open box and grows for 0.2 seconds; only then does the box vanish and the name show.
    item->setScale(0.1f);
    item->runAction(act::sequence({act::delay(Stays), act::show(), act::scaleTo(Grows, 1), act::call([&slot, item] {
                                       slot.Visible({{"BoxImage", false}, {"LabelName", true}});
                                       item->PlayUIEffect(Shine);
                                   })}));
}

void ST_StreasureChestFrame::UpdateChest(const MSG_RESP_CHESTOPEN& answer) {
    // The exchange empties the note, so one purchase can't be paid back twice. A slot out of range
    // or without a note gives 0.
    const int paid = answer.slot < m_paid.size() ? std::exchange(m_paid[answer.slot], {}).value_or(0) : 0;
    // Any result but 0 is a refusal. The essence goes back before the test for IsShow, so that it
    // also happens when the window has been closed meanwhile.
    if (answer.result) my<Player_Wealth>()->SetBlueEssence(my<Player_Wealth>()->GetBlueEssence() + u32(paid));
    if (!IsShow()) return;
    // Has to come before open(): it puts the item and its name into the cells, and it would skip
    // the slot once the actions run.
    _refresh();
    if (!answer.result && answer.slot < 3) open(*Get<D_Canvas>(Slots[answer.slot]));
}
