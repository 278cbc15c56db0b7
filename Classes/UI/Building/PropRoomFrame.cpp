/*
 * Runs the Spell Loft, where the player buys, sells and improves spells. The main page lists the
 * spells above their prices and shows a bottle for each place in stock; the other page shows one
 * spell in detail. Show needs a finished building and stores it, since the lists depend on its
 * level. Rows carry the spell id as a tag, through which Update and _refreshPrices find them again
 * without rebuilding the list. Apart from the window, RecordUseMagic collects the spells used in
 * battle, and FastMagicSupply buys them again in one payment.
 */
#include "Classes/UI/Building/PropRoomFrame.h"

#include "Classes/DBC/GetTextInfo.h"
#include "Classes/DBC/Phrase.h"
#include "Classes/DBC/StaticDB_Building.h"
#include "Classes/DBC/StaticDB_Magic.h"
#include "Classes/Logic/City/Player_Magic.h"
#include "Classes/Logic/Player/PlayerBase.h"
#include "Classes/Logic/Player/PlayerEvents.h"
#include "Classes/Logic/Player/Player_Res.h"
#include "Classes/Logic/Player/Player_Wealth.h"
#include "Classes/Logic/Tools/ToastFor.h"
#include "Classes/Logic/Tools/Tool_Time.h"
#include "Classes/UI/Building/ArabicValue.h"
#include "Classes/UI/Common/AlertFrame.h"
#include "Classes/UI/Common/InfoHelpFrame.h"
#include "Classes/UI/Common/MsgInfoFrame.h"
#include "Classes/UI/Main/MainScreenEvents.h"
#include "Classes/UI/Payment/PayAlertFrame.h"
#include "uitoolkit/D_ListBox.h"
#include "uitoolkit/Lacking.h"

// Shared by locked rows in the list and by the refusal to buy, so both give the same reason.
constexpr int NeedsLevel = 34016;
static const char *Spells = "CanvasMain.CanvasMagic.ListBoxMagicInfo", *Stock = "CanvasMain.CanvasTop.ListBoxMagic";

// Finds the row for the player's own level of the spell. It can be null, so callers test it.
static const T_MagicLvlInfo* LevelOf(int magic) {
    return StaticDB::GetMagicLvlInfo(u16(magic), u8(my<Player_Magic>()->GetMagicLevel(magic)));
}

// The level of the Spell Loft from which it holds so many spells; 0: it never does.
static int LevelFor(const Building& room, int count) {
    // Takes the first row that suffices, which is the lowest level if the rows ascend. With 1, 1,
    // 2 and 3 places at levels 1 to 4, two spells need level 3, and four give 0.
    for (const T_BuildLvlInfo& level : room.info->levels)
        if (level.MaxBuyMagicKind >= count) return level.Lvl;
    return 0;
}

// Relies on the last row having the most places; a building without rows has none.
static int MostEver(const Building& room) {
    return room.info->levels.empty() ? 0 : room.info->levels.back().MaxBuyMagicKind;
}

// Rounds up, so that a remaining 0.4 seconds still reads as 1 rather than 0.
static std::string TimeLeft(float seconds) { return FormateTime(u32(std::ceil(seconds)), Time_Seconds, true); }

// ---- showing

void PropRoomFrame::Show(Building* building) {
    constexpr int NoRoom = 40100;
    if (Refuse(!building || !building->info || building->level < 1, NoRoom)) return;
    // Must be set before the window opens, because _initMagicList and _initCompleteMagic do
    // nothing without a building.
    m_pBuilding = building;
    Show(true);
    _showMain(true);
}

void PropRoomFrame::ShowFrame() {
    if (!m_pBuilding) return;  // a question that closes shows this window again, even if the building is gone
    FormBase::ShowFrame();
    // The money may have changed while another window was in front.
    _refreshPrices();
}

void PropRoomFrame::_initUI() {
    Click("BackImg", [this] { _showMain(true); });
    Click("HelpImg", [this] { InfoHelpFrame::m_pThis->Show(this, Help_SpellRoom); });
    Click("CanvasInfo.CanvsTop.CanvasUpgrade.UpgradeBtn", &PropRoomFrame::_upgrade);
    Click("CanvasInfo.CanvsTop.CanvasUpgrade.FinishBtn", [this] {
        if (my<Player_Magic>()->GetUpgradeMagicId() > 0) _upgrade();  // it may have ended since the button was shown
    });
}

void PropRoomFrame::_setText() {
    TextId("CanvasInfo.CanvsTop.CanvasUpgrade.TimeLabelTip", 1004);
    TextId("CanvasMain.CanvasTop.TipName", 34042);
}

void PropRoomFrame::_initData() {
    // A change of money repaints prices only; rebuilding the rows would be more than is needed.
    Listen(MoneyChanged, &PropRoomFrame::_refreshPrices);
    _initMagicList();
    _initCompleteMagic();
}

void PropRoomFrame::_showMain(bool main) {
    constexpr int Title = 10012;
    Visible({{"CanvasMain", main}, {"HelpImg", main}, {"CanvasInfo", !main}, {"BackImg", !main}});
    if (main) SetTitle(GetTextInfo(Title));
}

void PropRoomFrame::_closeClickEvt(D_Control* control) {
    FormBase::_closeClickEvt(control);
    NC::Notify(BuildingButtonsChanged, false);
}

// Without full, only the bottles are built again. The detail page is refilled just while it is
// visible, as it is filled anew when opened.
void PropRoomFrame::Refresh(bool full) {
    if (!IsShow()) return;
    full ? _fillAnew() : _initCompleteMagic();
    if (Get("CanvasInfo")->isVisible()) _showMagicInfo(m_nSelectMagicId);
}

// Moves the countdown on without rebuilding anything: in the row whose tag matches the improved
// spell, and on the detail page if that spell is selected there.
void PropRoomFrame::Update(float) {
    const int magic = my<Player_Magic>()->GetUpgradeMagicId();
    if (!IsShow() || magic < 0) return;
    const std::string left = TimeLeft(my<Player_Magic>()->GetUpgradeMagicTime());
    for (D_Canvas* row : Get<D_ListBox>(Spells)->GetItems())
        if (row->Get("CanvasItem")->getTag() == magic) row->Text("CanvasItem.LabelTime", left);
    if (m_nSelectMagicId != magic) return;
    auto& upgrade = *Get<D_Canvas>("CanvasInfo.CanvsTop.CanvasUpgrade");
    upgrade.Text("TimeLabel", left);
    const int price = my<Player_Wealth>()->TimeExchange(int(my<Player_Magic>()->GetUpgradeMagicTime()));
    // A price of 0 means that the rest can be finished for free.
    upgrade.Text("FinishBtn.NumLabel", price ? std::to_string(price) : GetTextInfo(Phrase::Free));
}

// ---- all spells

// A spell that is being improved comes first.
void PropRoomFrame::_initMagicList() {
    if (!m_pBuilding) return;
    Get<D_ListBox>(Spells)->RemoveAll();
    const int upgrading = my<Player_Magic>()->GetUpgradeMagicId();
    // The improved spell is added here even if it is marked as hidden; the loop below leaves it
    // out, so it isn't listed twice.
    if (const T_MagicInfo* magic = upgrading > 0 ? StaticDB::GetMagicInfo(u16(upgrading)) : nullptr)
        _appendMagic(*magic);
    for (const auto& [id, magic] : StaticDB::GetMagicInfos())
        if (!magic.Hide && id != upgrading) _appendMagic(magic);
    // Needs the finished rows, since it goes through them to write the prices.
    _refreshPrices();
}

// Adds one row. A tap on the row buys the spell, while the small button opens its details. A spell
// without a row for the player's level is left out.
void PropRoomFrame::_appendMagic(const T_MagicInfo& magic) {
    const int id = magic.SkillID, level = my<Player_Magic>()->GetMagicLevel(id);
    const T_MagicLvlInfo* row = LevelOf(id);
    if (!row) return;
    const bool isLocked = m_pBuilding->level < magic.BuildLevel,
               isUpgraded = id == my<Player_Magic>()->GetUpgradeMagicId();
    // With 5 levels the last index is 4. At that point, or while locked, the button shows the info
    // picture instead of the upgrade one.
    const bool isComplete = row->index == magic.levels.size() - 1;
    auto& item = *Get<D_ListBox>(Spells)->Append()->Get<D_Canvas>("CanvasItem");
    // Update and _refreshPrices read this tag to know which spell the row shows.
    item.setTag(id);
    item.OnClick([this, id](D_Control*) { _btnBuyMagicClick(id); });
    item.TextId("Name", row->NameID);
    item.Image("IconImg", magic.ImageIcon);
    item.TextId("LvlLabel", 34071);
    item.Text("LvlNum", "%d", level);
    PlaceArabicValue(item, "LvlLabel", 105, "LvlNum", 25);
    item.Image("LvlUpImg", isLocked || isComplete ? "ui/res/btn_info.png" : "ui/res/btn_upgrade.png");
    item.Click("LvlUpImg", [this, id] { _showMagicInfo(id); });
    for (const char* picture : {"BackImg", "IconImg", "LvlUpImg"}) item.Grey(picture, isLocked);
    // The price gives way to the remaining time while the spell is being improved, and to the
    // level needed while it is locked.
    item.Visible({{"LvlLabel", !isLocked},
                  {"LvlNum", !isLocked},
                  {"CanvasProduce", !isLocked && !isUpgraded},
                  {"CanvasProduce.PayNumLabel", !isLocked},
                  {"CanvasProduce.ImgProduce", !isLocked},
                  {"LabelMsg", isLocked},
                  {"LabelTime", isUpgraded}});
    if (isLocked) item.TextId("LabelMsg", NeedsLevel, magic.BuildLevel);
    if (isUpgraded) item.Text("LabelTime", TimeLeft(my<Player_Magic>()->GetUpgradeMagicTime()));
}

void PropRoomFrame::_refreshPrices() {
    if (!IsShow()) return;
    for (D_Canvas* row : Get<D_ListBox>(Spells)->GetItems())
        if (const T_MagicLvlInfo* level = LevelOf(row->Get("CanvasItem")->getTag()))
            ShowPrice(*row, "CanvasItem.CanvasProduce.PayNumLabel", level->Gold, GetMainPlayer()->GetMoney(),
                      {.enough = {255, 224, 128}});
    // The selected spell has a second price, that of its next improvement. An id of 0 or less
    // means that none is selected.
    if (const T_MagicLvlInfo* level = m_nSelectMagicId > 0 ? LevelOf(m_nSelectMagicId) : nullptr)
        Price("CanvasInfo.CanvsTop.CanvasUpgrade.UpgradeBtn.NumLabel", level->UpgradeGold, GetMainPlayer()->GetMoney());
}

// Shows a bottle for each place that the loft can ever have.
void PropRoomFrame::_initCompleteMagic() {
    if (!IsShow() || !m_pBuilding) return;
    auto& list = *Get<D_ListBox>(Stock);
    list.RemoveAll();
    const std::vector<i32>& stock = my<Player_Magic>()->GetMagicProps();
    // Goes by the larger number, so that spells in stock still appear if they exceed the places of
    // the last level.
    for (int slot = 0; slot < std::max(MostEver(*m_pBuilding), int(stock.size())); ++slot) {
        const bool isFilled = slot < int(stock.size());
        const T_MagicInfo* magic = isFilled ? StaticDB::GetMagicInfo(u16(stock[slot])) : nullptr;
        if (isFilled && !magic) continue;
        const int level = LevelFor(*m_pBuilding, slot + 1);
        // An empty place is locked until the loft reaches its level: if the third place comes with
        // level 4, a loft of level 3 shows a locked bottle with "Lv 4".
        const bool isLocked = !magic && m_pBuilding->level < level;
        auto& item = *list.Append()->Get<D_Canvas>("CanvasItem");
        item.Visible({{"IconImg", magic}, {"ImgCancel", magic}, {"LabelLvl", isLocked}});
        item.Image("BottleImg", isLocked ? "ui/res/magic/magic_bottle_lock.png" : "ui/res/magic/magic_bottle.png");
        item.Text("LabelLvl", "Lv %d", level);
        if (!magic) continue;
        item.Image("IconImg", magic->ImageIcon);
        // Copies the id into the handler, which runs long after this loop has moved on.
        item.Click("ImgCancel", [this, id = magic->SkillID] { _btnSoldMagicClick(id); });
    }
}

// Checks from the general to the particular: room at the highest level, room at the present level,
// the level for this spell, then whether it is in stock already. The first that fails gives the
// message, and payment starts only after the last.
void PropRoomFrame::_btnBuyMagicClick(int id) {
    constexpr int Full = 6, NeedsLevelForMore = 31223, HasIt = 34017;
    const std::vector<i32>& stock = my<Player_Magic>()->GetMagicProps();
    const T_MagicInfo* magic = StaticDB::GetMagicInfo(u16(id));
    const T_MagicLvlInfo* level = LevelOf(id);
    if (!magic || !level || Refuse(int(stock.size()) >= MostEver(*m_pBuilding), Full)) return;
    // Can't be 0 here, because the check above has made sure that the last level holds one more
    // spell.
    const int needed = LevelFor(*m_pBuilding, int(stock.size()) + 1);
    const auto say = [](int text, int value) {
        MsgInfoFrame::m_pThis->ShowMsg(FormatText(GetTextInfo(text), {value}));
    };
    if (m_pBuilding->level < needed) return say(NeedsLevelForMore, needed);
    if (m_pBuilding->level < magic->BuildLevel) return say(NeedsLevel, magic->BuildLevel);
    if (Refuse(std::ranges::count(stock, id), HasIt)) return;
    // If the coins fall short, the supply alert takes over and no payment is opened.
    if (!Player_Res::AlertSupplyWithItemToType({{Pay_Money, level->Gold}}, PayAlert_BuySpell, {id}))
        PayAlertFrame::m_pThis->DoPay(Pay_Money, level->Gold, PayAlert_BuySpell, {id}, this);
}

// Selling a spell returns its price, if there is room for it.
void PropRoomFrame::_btnSoldMagicClick(int id) {
    const T_MagicLvlInfo* level = LevelOf(id);
    // With a limit of 1000 coins and 950 held, a price of 100 would overflow, so the player is
    // asked first; a price of 50 just fits and sells at once.
    if (level && GetMainPlayer()->GetMaxMoney() < GetMainPlayer()->GetMoney() + level->Gold)
        return AlertFrame::m_pThis->Show(Alert_SellMagicProps, {id}, this);
    my<Player_Magic>()->SoldMagicProps(id);
}

// ---- spells that were used in battles

void PropRoomFrame::RecordUseMagic(int id) {
    const Building* room = GetMainPlayer()->GetBuildingByType(Building_PropRoom);
    const T_MagicInfo* magic = StaticDB::GetMagicInfo(u16(id));
    // The lower limit of 1 keeps out a loft that isn't finished, even for a spell that asks for
    // level 0.
    if (!room || !magic || room->level < std::max<u8>(magic->BuildLevel, 1)) return;
    // Removing the id before adding it in front keeps the list free of repeats and in order of
    // last use: 8 used after {3, 5, 8} gives {8, 3, 5}.
    std::erase(*s_used, id);
    s_used->insert(s_used->begin(), id);
}

// Buys spells used lately that are no longer in stock, as far as there is room, with one payment
// for the sum.
void PropRoomFrame::FastMagicSupply() {
    constexpr int NothingToBuy = 34376, NoRoom = 40100, Full = 6;
    const Building* room = GetMainPlayer()->GetBuildingByType(Building_PropRoom);
    // The order matters: levelInfo may be read only after a missing loft has been refused.
    if (Refuse(s_used->empty(), NothingToBuy) || Refuse(!room || room->level < 1, NoRoom) ||
        Refuse(!room->levelInfo, NothingToBuy))
        return;
    const std::vector<i32>& stock = my<Player_Magic>()->GetMagicProps();
    // Counts by the present level, not the highest: 5 places with 3 spells in stock leave 2.
    const int places = room->levelInfo->MaxBuyMagicKind - int(stock.size());
    if (Refuse(places == 0, Full)) return;
    std::vector<int> wanted;
    int price = 0;
    // The latest used come first, so they win if places are few. Once the places are taken, level
    // stays null and the remaining ids are passed over.
    for (int id : *s_used) {
        const T_MagicLvlInfo* level = int(wanted.size()) < places ? LevelOf(id) : nullptr;
        if (!level || std::ranges::count(stock, id)) continue;
        wanted.push_back(id);
        price += level->Gold;
    }
    if (!Refuse(price < 1, NothingToBuy))
        PayAlertFrame::m_pThis->DoPay(Pay_Money, price, PayAlert_SupplySpells, wanted, nullptr);
}
