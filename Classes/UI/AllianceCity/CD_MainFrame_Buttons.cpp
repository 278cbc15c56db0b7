// The row of buttons below the selected building of the alliance's Domain.
#include "Classes/DBC/GetTextInfo.h"
#include "Classes/DBC/Phrase.h"
#include "Classes/DBC/StaticDB_Building.h"
#include "Classes/Logic/Alliance/ConsortiaPlayer.h"
#include "Classes/Logic/Alliance/Player_Domain.h"
#include "Classes/Logic/City/Player_BuildingRules.h"
#include "Classes/Logic/Player/Player_Wealth.h"
#include "Classes/Logic/Tools/Tool_Edition.h"
#include "Classes/Logic/scene/ConsortiaScene.h"
#include "Classes/Logic/scene/SceneManager.h"
#include "Classes/UI/Alliance/AllianceWelfareFrame.h"
#include "Classes/UI/Alliance/ConsortiaNewMainFrame.h"
#include "Classes/UI/Alliance/ConsortiaResearchFrame.h"
#include "Classes/UI/AllianceCity/CD_BuildingFrame.h"
#include "Classes/UI/AllianceCity/CD_HeroFrame.h"
#include "Classes/UI/AllianceCity/CD_HeroRecruitFrame.h"
#include "Classes/UI/AllianceCity/CD_HeroSiteFrame.h"
#include "Classes/UI/AllianceCity/CD_MainFrame.h"
#include "Classes/UI/Bag/ItemEntranceFrame.h"
#include "Classes/UI/Battle/BattleEntraceFrame.h"
#include "Classes/UI/Chat/ChatFrame.h"
#include "Classes/UI/Common/AlertFrame.h"
#include "Classes/UI/Common/FrameManager.h"
#include "Classes/UI/Common/MsgInfoFrame.h"
#include "Classes/UI/Common/WriteTexts.h"
#include "Classes/UI/Coop/TeamDungeonFrame.h"
#include "Classes/UI/Payment/PayAlertFrame.h"
#include "uitoolkit/D_Canvas.h"
#include "uitoolkit/D_Frame.h"
#include "uitoolkit/D_Label.h"

// Full paths from the frame, because the prices are written through the frame and not through the
// buttons that m_buttons holds.
constexpr const char *Row = "ButtomCanvas", *UpgradePrice = "ButtomCanvas.UpgradeBtn.UpgradeCanvas.NumLabel",
                     *SpeedPrice = "ButtomCanvas.SpeedBtn.NumLabel";

static ConsortiaScene* scene() { return SceneManager::GetInstance()->GetConsortiaScene(ConsortiaScene::Map); }
static i64 treasury() { return GetConsortiaPlayer()->GetConsortiaMySelf()->wealth; }
static bool may(E_ConsortiaOpt operation) { return my<Player_Domain>()->HaveConsortiaAuthority(operation); }

// The building that is picked up, or null. The picked-up object can be of another type, so its
// type is checked before the cast, and callers have to expect null.
static Building* selected() {
    GameObject* object = GetConsortiaPlayer()->GetPickedUp();
    return object && object->type == Object_Building ? static_cast<Building*>(object) : nullptr;
}

// Fills m_buttons, through which the other methods find their buttons. A row of the table without
// a text falls back on Open: CD_Hall gets text 59, while CD_Info names its own, 51.
void CD_MainFrame::_bindButtons() {
    constexpr int Open = 59;
    constexpr struct {
        E_CD_BtnFuncType function;
        const char* name;
        int text = Open;
    } Buttons[] = {{CD_Info, "InfoBtn", 51},
                   {CD_Upgrade, "UpgradeBtn", 52},
                   {CD_SpeedUp, "SpeedBtn", 63},
                   {CD_SelectWalls, "SelectRowBtn", 62},
                   {CD_RotateWalls, "RotateRowBtn", 72},
                   {CD_Hall, "HallBtn"},
                   {CD_Blessings, "MagicLabBtn"},
                   {CD_Battles, "ActivityBtn"},
                   {CD_Welfare, "WelfareBtn"},
                   {CD_Heroes, "HeroRoomBtn"},
                   {CD_Recruit, "HeroGetBtn", 115096},
                   {CD_HeroSite, "HeroSiteBtn"},
                   {CD_Shop, "ShopBtn", 1607}};
    auto& row = *Get<D_Canvas>(Row);
    for (const auto& [function, name, text] : Buttons) {
        auto* button = row.Get<D_Canvas>(name);
        m_buttons[function] = button;
        button->setVisible(false);  // until a building has it
        button->setTag(function);
        // The handler keeps its own copy of `function`, because the loop has long ended when a tap
        // comes.
        row.Click(name, [this, function] { _doFunction(function); });
        WriteTexts(*button, {{"NameLabel", text}});
    }
    WriteTexts(row, {{"NameLineHeight", Phrase::Ok}});  // any short text, for its height
    m_row.Bind(&row, row.Get<D_Label>("NameLineHeight"), GetRoot()->GetWidth());
}

// ---- the buttons that a building has

void CD_MainFrame::ResetControl() {
    // The picked-up object stays as it is, so a later RefreshTipBtn can bring the row back.
    if (IsShow()) _hideTipBtn(false);
}

// Brings the row in line with what is picked up. While the chat, the team dungeon or the territory
// screen is open, the row stays as it stands. Without a selected building it goes away with an
// animation, whatever `animate` says.
void CD_MainFrame::RefreshTipBtn(bool animate) {
    if (!IsShow() || ChatFrame::m_pThis->IsExpanded() || TeamDungeonFrame::m_pThis.Shown() ||
        FrameManager::m_pThis->GetShown("TerritoryFrame"))
        return;
    Building* building = selected();
    building ? _showBuildingTipBtn(building, animate) : _hideTipBtn(true);
}

void CD_MainFrame::_showBuildingTipBtn(Building* building, bool animate) {
    // Below, and in _listFunctions, `info` is used without a check. A building without it leaves
    // the old row untouched, since this comes before the hiding.
    if (!building->info) return;
    // Clears the last building's row and the shine on its button. It has to come before
    // Visible(Row), because the callback in _hideTipBtn makes the row invisible.
    _hideTipBtn(false);
    const std::string title = std::string(Row) + ".ButtomTitleLabel", name = GetTextInfo(building->info->NameId);
    // A building with a single level shows its name alone.
    if (building->info->LevelCount() > 1)
        TextId(title, Phrase::NameAndLevel, name, building->level);
    else
        Text(title, name);
    std::vector<D_Canvas*> buttons;
    // _listFunctions also writes the prices on the buttons, so it runs before the row is shown.
    // Its order is the order in which the buttons are handed to the row.
    for (E_CD_BtnFuncType function : _listFunctions(building))
        if (const auto button = m_buttons.find(function); button != m_buttons.end()) buttons.push_back(button->second);
    Visible(Row);
    m_row.Show(buttons, animate, [this] {
        constexpr int Shine = 1;
        // Asks the row for its buttons when the callback runs, so the effect plays only if
        // speeding up is offered at that moment.
        if (std::ranges::count(m_row.GetButtons(), m_buttons[CD_SpeedUp])) _playUIEffect(Shine, m_buttons[CD_SpeedUp]);
    });
}

void CD_MainFrame::_hideTipBtn(bool animate) {
    // The check keeps operator[] from adding a null button to the map if the row is hidden before
    // _bindButtons has run.
    if (m_buttons.contains(CD_SpeedUp)) _stopUIEffect(m_buttons[CD_SpeedUp]);
    Visible("CanvasTip", false);
    // The canvas is made invisible in the callback and not here, or the animation couldn't be
    // seen.
    m_row.Hide(animate, [this] { Visible(Row, false); });
}

// Chooses the buttons by what is picked up, the player's authority and the building's state, and
// writes the prices of those that cost something. With both authorities, a single idle wall that
// can be upgraded gets CD_Info, CD_SelectWalls and CD_Upgrade; a whole line of such walls gets
// CD_RotateWalls and CD_Upgrade.
std::vector<E_CD_BtnFuncType> CD_MainFrame::_listFunctions(Building* building) {
    // The keys are values of SubType, valid for BuildingType_City alone.
    static const std::map<u8, std::vector<E_CD_BtnFuncType>> OfKind = {
        {2, {CD_Heroes, CD_Recruit}}, {10, {CD_HeroSite}}, {14, {CD_Shop}},   {16, {CD_Hall}},
        {17, {CD_Blessings}},         {18, {CD_Battles}},  {19, {CD_Welfare}}};
    std::vector<E_CD_BtnFuncType> functions;
    const bool isLine = GetConsortiaPlayer()->IsGroupPickedUp();
    if (!isLine) functions.push_back(CD_Info);
    if (may(Alliance_MoveBuildings) && building->IsWall())
        functions.push_back(isLine ? CD_RotateWalls : CD_SelectWalls);
    if (may(Alliance_Upgrade)) {
        // Upgrading and speeding up exclude each other through `idle`. A busy building with no
        // time left gets neither.
        if (building->idle && _dressUpgrade(building)) functions.push_back(CD_Upgrade);
        if (!building->idle && building->spareTime > 0) {
            _dressSpeedUp(building);
            functions.push_back(CD_SpeedUp);
        }
    }
    const bool isHouse = building->info->Type == BuildingType_City;  // towers have kinds with the same numbers
    if (const auto own = OfKind.find(building->info->SubType); isHouse && own != OfKind.end())
        functions.insert(functions.end(), own->second.begin(), own->second.end());
    return functions;
}

// ---- prices, which the treasury pays

namespace {

// What upgrading a picked-up line comes to. `walls` and `price` cover the walls that can be
// upgraded now; `priceOfAll` also covers those that still lack another building.
struct WallUpgrade {
    std::vector<int> walls;
    int price = 0, priceOfAll = 0;
    const BuildingLevel* missing = nullptr;  // some buttons need a building that may be missing
};

}  // namespace

// Works the line out anew at each call, for the button's price and again for the payment. Take
// three walls for 100, 200 and 300, of which the third lacks a building: `walls` has two ids,
// `price` is 300 and `priceOfAll` 600.
static WallUpgrade upgradeOfLine() {
    WallUpgrade upgrade;
    for (Building* wall : scene()->GetWallArray()) {
        const T_BuildLvlInfo* next = StaticDB::GetBuildLvlInfo(wall->baseId, wall->level + 1);
        // A wall without a next level, or one that the rules turn down, counts in neither sum.
        if (!next || !my<Player_BuildingRules>()->CheckUpgradeBuilding(wall)) continue;
        const int price = my<Player_BuildingRules>()->GetPayInfoBuilding(wall->baseId, wall->level + 1).amount;
        upgrade.priceOfAll += price;
        if (const BuildingLevel* missing = GetConsortiaPlayer()->CheckBuildingDepend(next)) {
            // The first missing building is kept, because _upgradeWalls names just one.
            if (!upgrade.missing) upgrade.missing = missing;
            continue;
        }
        upgrade.walls.push_back(wall->id);
        upgrade.price += price;
    }
    return upgrade;
}

// Tells whether the upgrade button belongs in the row, and writes its price only if it does.
bool CD_MainFrame::_dressUpgrade(Building* building) {
    int price = 0;
    if (GetConsortiaPlayer()->IsGroupPickedUp()) {
        const WallUpgrade upgrade = upgradeOfLine();
        // A line in which all upgrades wait for another building keeps its button, so that a tap
        // can tell which building is needed.
        if (upgrade.walls.empty() && !upgrade.missing) return false;
        price = upgrade.priceOfAll;
    } else if (my<Player_BuildingRules>()->CheckUpgradeBuilding(building)) {
        price = my<Player_BuildingRules>()->GetPayInfoBuilding(building->baseId, building->level + 1).amount;
    } else {
        return false;
    }
    Price(UpgradePrice, price, treasury());
    return true;
}

void CD_MainFrame::_dressSpeedUp(Building* building) {
    const int price = my<Player_Wealth>()->BuildingTimeExchange(building);
    Price(SpeedPrice, price, treasury());
    // Has to follow Price, which writes to the same label.
    if (!price) TextId(SpeedPrice, Phrase::Free);
}

// Keeps the price on the speed-up button current while the building's remaining time runs down. It
// does nothing unless that button can be seen.
void CD_MainFrame::_updateBuildingSpeedTime() {
    Building* building = selected();
    if (!building || building->idle || building->spareTime <= 0 || !m_buttons[CD_SpeedUp]->IsVisibleEx()) return;
    const int price = my<Player_Wealth>()->BuildingTimeExchange(building);
    Price(SpeedPrice, price, treasury());
    if (!price) Text(SpeedPrice, "");
}

// ---- actions of the buttons

void CD_MainFrame::_doFunction(E_CD_BtnFuncType function) {
    Building* building = selected();
    // The selection is read at the tap, not when the row was shown, so it may be gone by now.
    // Without an alliance the buttons do nothing.
    if (!building || GetConsortiaPlayer()->GetConsortiaMySelf()->consortiaId < 1) return;
    switch (function) {
        case CD_Info:
            return CD_BuildingFrame::m_pThis->Show(building, false);
        case CD_Upgrade:
            if (GetConsortiaPlayer()->IsGroupPickedUp()) return _upgradeWalls();
            return CD_BuildingFrame::m_pThis->Show(building, true);
        case CD_SpeedUp:
            // The price is worked out at the tap, since the one on the button belongs to an
            // earlier moment.
            return PayAlertFrame::m_pThis->DoPay(Pay_ConsortiaWealth,
                                                 my<Player_Wealth>()->BuildingTimeExchange(building),
                                                 PayAlert_SpeedUpBuilding, {building->id}, nullptr, true);
        case CD_SelectWalls:
            return scene()->SelectAllWall();
        case CD_RotateWalls:
            // The cast drops the result, so that the call can stand in the return of a void
            // function.
            return void(scene()->RotateSelected());
        case CD_Hall:
            FrameManager::m_pThis->PopFrame(ConsortiaNewMainFrame::m_pThis, false, true);
            return ConsortiaNewMainFrame::m_pThis->Show();
        case CD_Blessings:
            return ConsortiaResearchFrame::m_pThis->Show(true);
        case CD_Battles:
            return BattleEntraceFrame::m_pThis->Show(EntraceTab_Alliance, true);
        case CD_Welfare:
            return AllianceWelfareFrame::m_pThis->Show(AllianceWelfareFrame::Page_Activity, true);
        case CD_Heroes:
            // The hero screen isn't opened with an empty list; an alert about recruiting comes
            // instead.
            if (GetConsortiaPlayer()->GetHeroList().empty())
                return AlertFrame::m_pThis->Show(Alert_RecruitAllianceHero, std::vector<int>{});
            return CD_HeroFrame::m_pThis->Show(CDHERO_TAB_LIST);
        case CD_Recruit:
            return CD_HeroRecruitFrame::m_pThis->Show(true);
        case CD_HeroSite:
            return CD_HeroSiteFrame::m_pThis->Show(building);
        case CD_Shop:
            return ItemEntranceFrame::m_pThis->Show(ItemEntrance_AllianceShop, true);
    }
}

// Pays for the walls that can be upgraded now, if there are at least two. Walls that lack a
// building are left out of the payment. If it doesn't come to a payment, the player is told which
// building is missing, and its level.
void CD_MainFrame::_upgradeWalls() {
    constexpr size_t ALine = 2;
    const WallUpgrade upgrade = upgradeOfLine();
    // Compares with `price`, not `priceOfAll`: with 300 and 600, a treasury of 400 is enough.
    if (treasury() < upgrade.price) return ShowMsg(Phrase::AllianceTooPoor);
    if (upgrade.walls.size() >= ALine)
        return PayAlertFrame::m_pThis->DoPay(Pay_ConsortiaWealth, upgrade.price, PayAlert_UpgradeWalls, upgrade.walls,
                                             nullptr, true);
    const T_BuildInfo* needed = upgrade.missing ? StaticDB::GetBuildInfo(u16(upgrade.missing->id)) : nullptr;
    if (needed)
        MsgInfoFrame::m_pThis->ShowMsg(
            FormatText(GetTextInfo(Phrase::NeedsLevel), {GetTextInfo(needed->NameId), upgrade.missing->level}));
}
