// The row of buttons below the selected building: which buttons there are, and how they appear. BuildingActions.cpp has
// their actions.
#include "Classes/DBC/GetTextInfo.h"
#include "Classes/DBC/Phrase.h"
#include "Classes/DBC/StaticDB_Building.h"
#include "Classes/Logic/Alliance/ConsortiaPlayer.h"
#include "Classes/Logic/Bag/Player_ItemShops.h"
#include "Classes/Logic/Battle/OpposingSide.h"
#include "Classes/Logic/City/Goblin.h"
#include "Classes/Logic/City/Player_Npc.h"
#include "Classes/Logic/Game/StepManager.h"
#include "Classes/Logic/Hero/Hero.h"
#include "Classes/Logic/Player/Player.h"
#include "Classes/Logic/Player/Player_Power.h"
#include "Classes/Logic/scene/SelfScene.h"
#include "Classes/Logic/scene/UIEffectPlayer.h"
#include "Classes/UI/Building/BuildUpgradeAddTimeFrame.h"
#include "Classes/UI/Chat/ChatFrame.h"
#include "Classes/UI/Common/BaseFrameTip.h"
#include "Classes/UI/Common/FrameManager.h"
#include "Classes/UI/Common/GameFrame.h"
#include "Classes/UI/Coop/TeamDungeonFrame.h"
#include "Classes/UI/Main/BuildingActions.h"
#include "Classes/UI/Main/MainUIStyleBaseFrame.h"
#include "uitoolkit/D_Canvas.h"
#include "uitoolkit/D_Frame.h"
#include "uitoolkit/D_Label.h"
#include "uitoolkit/Lacking.h"

using namespace engine;

// Turns the selected building into a list of button functions, dresses the shared buttons with
// icon, name and price, and lets m_row show them. _refreshTipBtn decides whether the row may
// appear; _showBuildingTipBtn then clears the old row, fills m_functions and hands over to
// _placeButtons. m_functions holds the order on screen, m_buttons finds the canvas for a function
// and m_highlights the effect running on it. The listing methods write to the controls while they
// collect functions, so listing has visible effects. A tap ends in _tipBtnUp, which reads the
// function from the button's tag.
constexpr const char *MoneyIcon = "ui/res/money.png.pvr.ccz", *CrystalIcon = "ui/res/crystal.png.pvr.ccz";

bool MainUIStyleBaseFrame::IsRefreshTipBtnShow() {
    const D_Control* row = _isBuilt() ? GetControl("#ButtomCanvas") : nullptr;
    return row && row->IsVisibleEx();
}

void MainUIStyleBaseFrame::_refreshTipBtn(bool animate) {
    if (!_isHostShown()) return;
    // The cast gives null both when nothing is picked up and when the picked object is no
    // building; either way the row goes. This stands before the checks below, so deselecting hides
    // the row even while the chat is expanded.
    auto* building = dynamic_cast<Building*>(GetMainPlayer()->GetPickedUp());
    if (!building) return _hideTipBtn(true);
    if (ChatFrame::m_pThis->IsExpanded() || TeamDungeonFrame::m_pThis.Shown()) return;
    const bool isOccupied = FrameManager::m_pThis->IsShowPop() || GameFrameTipCheck::m_pThis->CheckShow();
    // During the guide the row appears in spite of a popup, since a guide step may wait for one of
    // its buttons. Otherwise the row is left as it is, neither shown nor hidden.
    if (isOccupied && !StepManager::m_pThis->IsGuide()) return;
    m_host->ShowRes(false);
    if (GetControl("#ShowSettingMoreBtnCanvas")) Visible("#ShowSettingMoreBtnCanvas", false);
    _showBuildingTipBtn(building, animate);
}

void MainUIStyleBaseFrame::_showBuildingTipBtn(Building* building, bool animate) {
    // try_emplace leaves an existing entry alone and otherwise adds one with -1, so both functions
    // are candidates for a highlight on every call. If the player has dismissed one, _placeButtons
    // erases its entry again before anything plays.
    for (E_BtnFuncType speedUp : {Btn_FinishNow, Btn_SpeedUp})
        _stopHighlight(m_highlights.try_emplace(speedUp, -1).first->second);
    if (!building || !building->info || !GetControl("#ButtomCanvas")) return;
    // Must come before the list is filled, because hiding clears m_functions.
    _hideTipBtn(false);
    m_functions = _listFunctions(building);
    // Drops functions that have no canvas. Later code relies on this: m_buttons[function] would
    // otherwise insert a null canvas and pass it on.
    std::erase_if(m_functions, [this](E_BtnFuncType function) { return !m_buttons.contains(function); });
    _placeButtons(animate);
    Visible("#ButtomCanvas");
    _setChatCenterView(false);
    _refreshConsortiaJoinCD();
}

// ---- which buttons there are

MainUIStyleBaseFrame::Functions MainUIStyleBaseFrame::_listFunctions(Building* building) {
    const bool isGroup = GetMainPlayer()->IsGroupPickedUp();
    const u8 type = building->info->Type;
    // The order of the push_back calls is the order from left to right. An idle, single barracks
    // of level 3 that can be upgraded but not evolved gets Btn_Info, Btn_Upgrade, Btn_Open,
    // Btn_AllBarracks.
    Functions functions;
    if (type == BuildingType_GoblinHut) {
        _listGoblinHut(building, functions);
        return functions;
    }
    if (!isGroup && (type == BuildingType_City || type == BuildingType_Defence || type == BuildingType_Trap))
        functions.push_back(Btn_Info);
    if (building->IsWall()) functions.push_back(isGroup ? Btn_RotateWalls : Btn_SelectWalls);

    const std::string name = GetTextInfo(building->info->NameId);
    // A totem is a trap by type but goes on to the state and own buttons like a city building.
    // Other traps leave below with a title and, when idle, the removal button.
    const bool isTotem = building->IsOf(BuildingType_Trap, Trap_Totem);
    if (type != BuildingType_City && type != BuildingType_Defence && !isTotem) {
        Text("#ButtomTitleLabel", name);
        if (building->idle) _listRemoval(building, functions);
        return functions;
    }
    if (building->info->LevelCount() >= 2)
        TextId("#ButtomTitleLabel", Phrase::NameAndLevel, name, building->level);
    else
        Text("#ButtomTitleLabel", name);
    _listState(building, functions);
    // At level 0 a building has state buttons but none of its own: with 30 left on its timer it
    // offers cancelling and speeding up only. From level 1 on, the own buttons stay during an
    // upgrade.
    if (building->level != 0 && building->spareTime >= 0) _listOwn(building, functions);
    // For a hero post, `stored` holds the id of a hero. The lookup may find none, hence the null
    // test.
    const Hero* hero = building->Is(Building_HeroPost) ? GetMainPlayer()->GetHeroById(int(building->stored)) : nullptr;
    if (hero && hero->reviveTime > 0) functions.push_back(Btn_ReviveHero);
    return functions;
}

void MainUIStyleBaseFrame::_listState(Building* building, Functions& functions) {
    // _dressUpgrade both decides and writes the price, so it runs only when the button may be
    // shown. A building that is neither idle nor has time left gets no state button.
    if (building->idle) {
        if (_dressUpgrade(building)) functions.push_back(Btn_Upgrade);
        if (my<Player_BuildingRules>()->CheckChangeBuilding(building)) functions.push_back(Btn_Evolve);
    } else if (building->spareTime > 0) {
        functions.push_back(Btn_Cancel);
        const bool canSpeedUp =
            BuildUpgradeAddTimeFrame::m_pThis->GetSpeedItemNum() >= 1 || my<Player_Building>()->IsAdsBuildNumFlag();
        // A price of 0 leads to Btn_FinishNow, labelled as free, even if the player owns speed
        // items. With a price of 5, one item is enough for Btn_SpeedUp; without item or ads flag,
        // Btn_FinishNow shows 5.
        if (my<Player_Wealth>()->BuildingTimeExchange(building) >= 1 && canSpeedUp)
            functions.push_back(Btn_SpeedUp);
        else
            _dressSpeedUp(building, functions);
    }
}

void MainUIStyleBaseFrame::_dressSpeedUp(Building* building, Functions& functions) {
    functions.push_back(Btn_FinishNow);
    _showSpeedUpPrice(building);
}

// It falls while the player thinks it over.
void MainUIStyleBaseFrame::_showSpeedUpPrice(Building* building) {
    const int price = my<Player_Wealth>()->BuildingTimeExchange(building);
    Text("#SpeedBtn.NumLabel", price ? std::to_string(price) : GetTextInfo(Phrase::Free));
}

// Shows the price of the next level, for selected walls the sum of their prices.
bool MainUIStyleBaseFrame::_dressUpgrade(Building* building) {
    Player* player = my<Player>();
    PayInfo price;
    if (player->IsGroupPickedUp()) {
        const WallUpgrade upgrade = GetWallUpgrade();
        if (upgrade.walls.empty() && !upgrade.missing) return false;  // the button says what is missing
        // With no wall ready to upgrade but something missing, the sum for all walls is shown, so
        // the player still sees a price.
        price = {upgrade.type, upgrade.walls.empty() ? upgrade.amountOfAll : upgrade.amount};
        // What the player would have left, negative if the price is too high: 500 money against a
        // price of 800 gives -300, which marks the label as lacking. Other currencies give 0 and
        // never count as lacking here.
        price.remain = price.type == Pay_Money     ? player->GetMoney() - price.amount
                       : price.type == Pay_Crystal ? player->GetCrystal() - price.amount
                                                   : 0;
    } else if (player->CheckUpgradeBuilding(building)) {
        // The price belongs to the level being reached: a building of level 4 asks for level 5.
        // _listRemoval asks with the current level instead.
        price = player->GetPayInfoBuilding(building->baseId, building->level + 1);
    } else {
        return false;
    }
    Text("#UpgradeCanvas.NumLabel", "%d", price.amount);
    ShowLacking(*this, "#UpgradeCanvas.NumLabel", price.remain < 0);
    Image("#UpgradeCanvas.ProduceImage", price.type == Pay_Money ? MoneyIcon : CrystalIcon);
    return true;
}

// The button's path is the prefix of its image and label. #FunctionBtn and #CollectBtn serve
// several buildings, so they must be dressed again for each selection.
void MainUIStyleBaseFrame::_dressButton(const char* button, const std::string& icon, int nameId) {
    Image(std::string(button) + ".BtnImage", icon);
    TextId(std::string(button) + ".NameLabel", nameId);
    Get(button)->SetTouchEnable(true);
}

namespace {

// One row of the table that _listOwn reads. Without an icon #FunctionBtn isn't dressed and the
// name goes unused.
struct OwnButtons {
    E_BuildingSubType building;
    const char* icon;  // icon of the button that opens the building's screen
    int name;
    struct Function {
        E_BtnFuncType function;
        // Zero, the default, means that the button needs no feature.
        GameFeatureType feature{};  // this feature must be open
    };
    std::vector<Function> functions;
};

}  // namespace

static const std::vector<OwnButtons>& GetOwnButtons() {
    // Built at the first call and shared afterwards. Buttons that depend on more than a feature
    // are added by the switch in _listOwn, behind those listed here: the props house gets
    // Btn_Open, Btn_Smelt and then perhaps Btn_ItemShop.
    static const std::vector<OwnButtons> buttons = {
        {Building_CityCenter, nullptr, 0, {{Btn_Money}, {Btn_Codex}}},
        {Building_HeroAltar,
         "ui/res/main/arena.png.pvr.ccz",
         59,
         {{Btn_Open}, {Btn_RecruitHero}, {Btn_HeroTalent, Feature_Runes}}},
        {Building_Barracks, "ui/res/main/sword.png.pvr.ccz", 53, {{Btn_Open}, {Btn_AllBarracks}}},
        {Building_Racing,
         "ui/res/main/arena.png.pvr.ccz",
         10011,
         {{Btn_Open, Feature_Ladder},
          {Btn_League, Feature_League},
          {Btn_BestOfThree, Feature_BestOfThree},
          {Btn_Championship, Feature_Championship},
          {Btn_PowerTrial}}},
        {Building_PropRoom, "ui/res/main/potion.png.pvr.ccz", 57, {{Btn_Open}, {Btn_SpellSupply}}},
        {Building_HeroPost, "ui/res/main/arena.png.pvr.ccz", 55, {{Btn_Open}, {Btn_PostQuickly}}},
        {Building_TrainingCamp,
         "ui/res/main/TrainedSoldiers.png",
         60542,
         {{Btn_HeroTraining, Feature_HeroTraining}, {Btn_HeroSynthesis, Feature_HeroTraining}, {Btn_Open}}},
        {Building_PropsHouse, "ui/res/main/build.png", 42387, {{Btn_Open}, {Btn_Smelt}}},
        {Building_PetHouse,
         "ui/res/main/pet.png",
         59,
         {{Btn_Open}, {Btn_PetHatchery}, {Btn_PetBonus}, {Btn_PetEvolution}}},
        {Building_SoulArms, nullptr, 0, {{Btn_SoulArmsResources}, {Btn_SoulArms}}},
        {Building_HeroCamp, nullptr, 0, {{Btn_CampHeroes}, {Btn_Protectors}, {Btn_HeroCamp}}},
        {Building_Smithy,
         "ui/res/main/equip1.png",
         160351,
         {{Btn_Open}, {Btn_EquipExtras}, {Btn_Relics}, {Btn_RelicLottery}}},
    };
    return buttons;
}

// Adds the buttons that only this kind of building has.
void MainUIStyleBaseFrame::_listOwn(Building* building, Functions& functions) {
    constexpr int Collect = 54;
    const u8 type = building->info->Type, subType = building->info->SubType;
    // A trap that gets this far is a totem, as _listFunctions has returned for the others.
    if (type == BuildingType_Trap) functions.push_back(Btn_HeroTotem);
    if (IsTower(*building->info)) functions.push_back(Btn_HeroTower);
    // The table and the switch below compare only the subtype, so other types must have left by
    // now.
    if (type != BuildingType_City) return;
    for (const OwnButtons& own : GetOwnButtons()) {
        if (own.building != subType) continue;
        if (own.icon) _dressButton("#FunctionBtn", own.icon, own.name);
        // Each function is tested by itself. With only Feature_League open, the racing building
        // shows Btn_League and Btn_PowerTrial.
        for (const auto& [function, feature] : own.functions)
            if (!feature || Player_Power::m_pThis->IsFeatureOpen(feature)) functions.push_back(function);
    }
    switch (subType) {
        case Building_CityCenter:
            if (my<Player_Fund>()->HasFund(1)) functions.push_back(Btn_Fund);
            break;
        case Building_MoneyMine:
        case Building_CrystalMine:
            _dressButton("#CollectBtn", subType == Building_MoneyMine ? MoneyIcon : CrystalIcon, Collect);
            functions.push_back(Btn_Collect);
            break;
        case Building_Alliance:
            if (GetConsortiaPlayer()->IsMember())
                functions.insert(functions.end(), {Btn_Alliance, Btn_AllianceDomain, Btn_AllianceBattles});
            else
                functions.insert(functions.end(), {Btn_JoinAlliance, Btn_FoundAlliance});
            // The countdown starts hidden; _showBuildingTipBtn calls _refreshConsortiaJoinCD once
            // the row is placed. The test keeps operator[] from inserting a null canvas.
            if (m_buttons.contains(Btn_JoinAlliance)) m_buttons[Btn_JoinAlliance]->Visible("CanvasCD", false);
            break;
        case Building_PropsHouse:
            if (Player_ItemShops::m_pThis->HasAny()) functions.push_back(Btn_ItemShop);
            break;
        case Building_Pandora:
            // While the activity is closed, the building has none of these buttons, not even
            // Btn_Open.
            if (!GameFrame::m_pThis->IsOpenTeamActivity(Function_FateDice)) break;
            _dressButton("#FunctionBtn", "ui/res/main/Pandora.png", 194507);
            functions.insert(functions.end(), {Btn_Open, Btn_PandoraStore, Btn_PandoraExchange});
            break;
        default:
            break;
    }
}

void MainUIStyleBaseFrame::_listGoblinHut(Building* building, Functions& functions) {
    constexpr int Collect = 54;
    const Goblin* goblin = GetMainPlayer()->GetGoblinFromBuilding(building->id);
    Text("#ButtomTitleLabel", goblin ? GetTextInfo(building->info->NameId) : "");
    // Without a goblin the title is blank and the list stays empty.
    if (!goblin) return;
    functions.push_back(Btn_Info);
    // A finished goblin offers its reward, a busy one the price for finishing now. Any other mix
    // of idle and time left gets only Btn_Info.
    if (building->idle && building->spareTime == 0) {
        _dressButton("#CollectBtn", Player_Npc::GetGoblinRewardRes(goblin->baseId), Collect);
        functions.push_back(Btn_Collect);
    } else if (!building->idle && building->spareTime > 0) {
        _dressSpeedUp(building, functions);
    }
}

void MainUIStyleBaseFrame::_listRemoval(Building* building, Functions& functions) {
    constexpr int Clear = 56, Blast = 15;
    const u8 type = building->info->Type;
    if (type != BuildingType_Destroyable && type != BuildingType_Obstacle && type != BuildingType_Trap) return;
    functions.push_back(Btn_Remove);
    const bool isObstacle = type == BuildingType_Obstacle;
    // Obstacles and blasted things share this button, so the price label has to be switched on or
    // off each time. Only obstacles show a price.
    Visible("#ButtomCanvas.DelBtn.NumLabel", isObstacle);
    if (!isObstacle) return _dressButton("#ButtomCanvas.DelBtn", "ui/res/main/blast.png.pvr.ccz", Blast);
    const PayInfo price = my<Player_BuildingRules>()->GetPayInfoBuilding(building->baseId, building->level);
    Text("#ButtomCanvas.DelBtn.NumLabel", "%d", price.amount);
    ShowLacking(*this, "#ButtomCanvas.DelBtn.NumLabel", price.remain < 0);
    _dressButton("#ButtomCanvas.DelBtn", price.type == Pay_Money ? MoneyIcon : CrystalIcon, Clear);
}

// ---- how the buttons appear and disappear

void MainUIStyleBaseFrame::_placeButtons(bool animate) {
    // Erasing returns the next entry, so the loop moves on only where it keeps one. The effect is
    // stopped first, because the entry holds the id needed to stop it.
    for (auto entry = m_highlights.begin(); entry != m_highlights.end();) {
        if (!m_dismissed.contains(entry->first)) {
            ++entry;
            continue;
        }
        _stopHighlight(entry->second);
        entry = m_highlights.erase(entry);
    }
    std::vector<D_Canvas*> buttons;
    for (E_BtnFuncType function : m_functions) buttons.push_back(m_buttons[function]);
    m_row.Bind(Get<D_Canvas>("#ButtomCanvas"), Get<D_Label>("#NameLineHeight"), GetRoot()->GetWidth());
    // The callback reads m_functions when it runs, not when it is made. If the row has been hidden
    // by then, the list is empty and no highlight starts.
    m_row.Show(buttons, animate, [this, animate] {
        if (animate) StepManager::m_pThis->checkStep(true);
        for (E_BtnFuncType function : m_functions) _playHighlight(function);
    });
}

void MainUIStyleBaseFrame::_hideTipBtn(bool animate) {
    if (!_isBuilt() || !GetControl("#ButtomCanvas")) return;
    m_functions.clear();
    // The entries stay in the map with -1, so the same highlights can play when the row returns.
    for (auto& [function, effect] : m_highlights) _stopHighlight(effect);
    // The canvas disappears and the chat moves back in the callback, which leaves m_row the time
    // to animate.
    m_row.Hide(animate, [this] {
        Visible("#ButtomCanvas", false);
        _setChatCenterView(true);
    });
}

// ---- highlights on buttons that the player hasn't used yet

void MainUIStyleBaseFrame::_playHighlight(E_BtnFuncType function) {
    constexpr int Shine = 1;
    const auto highlight = m_highlights.find(function);
    // An entry in m_highlights is what entitles a button to shine; functions without one are
    // skipped.
    if (highlight == m_highlights.end()) return;
    // Stopping first keeps the id of a running effect from being overwritten, after which nothing
    // could stop it.
    _stopHighlight(highlight->second);
    highlight->second = _playUIEffect(Shine, m_buttons[function]);
}

void MainUIStyleBaseFrame::_stopHighlight(int& effect) {
    // The exchange stores -1 in the caller's entry and passes on the old id, so a second call does
    // nothing.
    if (effect != -1) UIEffectPlayer::GetInstance()->StopEffect(std::exchange(effect, -1));
}

void MainUIStyleBaseFrame::_unsetBtnFuncEffect(E_BtnFuncType function) {
    // Only notes the function. A running effect goes on until the row is hidden or built anew,
    // when _placeButtons drops the entry.
    if (_isHostShown()) m_dismissed.insert(function);
}

void MainUIStyleBaseFrame::_tipBtnUp(D_Control* button) {
    // The selection is read at the moment of the tap, so a tap does nothing if no building is
    // picked up any more. The button's tag must hold its E_BtnFuncType.
    if (auto* building = dynamic_cast<Building*>(GetMainPlayer()->GetPickedUp()))
        DoBuildingAction(E_BtnFuncType(button->getTag()), building);
}
