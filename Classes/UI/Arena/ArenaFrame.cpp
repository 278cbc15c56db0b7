/*
 * Runs a duel between two line-ups through its phases: placing heroes, battle and result, or
 * instead a replay or the editing of the defence. Show clears what the last use left, and
 * _enterPhase sets the controls for m_status, which also decides what the handlers accept.
 * m_placed holds the heroes on the map with their nodes. _begin asks the server, RespRacingBegin
 * builds both sides and starts the fight, and BattleEnd leads to the result. Once m_hasBegun is
 * set, the player can't change the line-up until the next Show.
 */
#include "Classes/UI/Arena/ArenaFrame.h"

#include "Classes/DBC/GetTextInfo.h"
#include "Classes/DBC/Phrase.h"
#include "Classes/DBC/StaticDB_Hero.h"
#include "Classes/DBC/StaticDB_Nobility.h"
#include "Classes/DBC/StaticDB_Racing.h"
#include "Classes/DBC/Table.h"
#include "Classes/Logic/Arena/Player_Racing.h"
#include "Classes/Logic/Arena/SceneArenaInterface.h"
#include "Classes/Logic/Battle/GameBattlePlayer.h"
#include "Classes/Logic/Battle/Player_BattleStatic.h"
#include "Classes/Logic/Event/Festival/PlayerFestival.h"
#include "Classes/Logic/Game/GameLogic.h"
#include "Classes/Logic/Game/ResultMusic.h"
#include "Classes/Logic/Hero/Hero.h"
#include "Classes/Logic/Player/Player.h"
#include "Classes/Logic/Tools/ToastFor.h"
#include "Classes/Logic/Tools/Tool_Hero.h"
#include "Classes/Logic/Tools/Tool_Layout.h"
#include "Classes/Logic/scene/ActionPlayer.h"
#include "Classes/Logic/scene/ArenaScene.h"
#include "Classes/Logic/scene/SceneManager.h"
#include "Classes/UI/Arena/RacingAlertReplayFrame.h"
#include "Classes/UI/Arena/RacingNewFrame.h"
#include "Classes/UI/Battle/BattleReportDetailFrame.h"
#include "Classes/UI/Battle/BattleScreen.h"
#include "Classes/UI/Battle/Outcome.h"
#include "Classes/UI/Common/Cells/D_AvatarCanvas.h"
#include "Classes/UI/Common/Cells/D_HeroNewCanvas.h"
#include "Classes/UI/Common/ExitFrame.h"
#include "Classes/UI/Common/FormationAlertFrame.h"
#include "engine/Action.h"
#include "localdata/UserLocalData.h"
#include "map/NormalMap.h"
#include "uitoolkit/D_Frame.h"
#include "uitoolkit/D_ListBox.h"
#include "uitoolkit/D_ProgressEx.h"

using engine::Point;

constexpr int ArenaMap = 6;
constexpr size_t MostHeroes = 6;
constexpr u8 FacingRight = 6, FacingLeft = 2;
constexpr const char *WonBanner = "CanvasWinFlag.CanvasCenter.CanvasPlay",
                     *LostBanner = "CanvasWinFlag.CanvasCenter.ImageWinBkg",
                     *Rank = "CanvasWinFlag.CanvasCenter.CanvasRank", *Honor = "CanvasWinFlag.CanvasCenter.CanvasHonor",
                     *StartClock = "CanvasStart.CanvasTime";

static Player_Racing* racing() { return my<Player_Racing>(); }
static ArenaScene* scene() { return SceneManager::GetInstance()->GetArenaScene(ArenaMap); }
static ActionPlayer* playback() { return ActionPlayer::GetInstance(); }
static bool isFriendly() { return GameLogic::m_pThis->GetState() == State_FriendRacing; }
static const NewRacingReportInfo* watched() { return RacingAlertReplayFrame::m_pThis->GetRacingReportInfo(); }
static LocalData_Racing& stored() { return UserLocalData::s_pInstance->GetRacingHeroInfo(); }

// The layout may have a clock of its own for the preparations.
D_Control* ArenaFrame::GetControl(std::string_view path) {
    // Only during the preparations is a path below Clock led to StartClock: Clock followed by
    // ".Label" becomes "CanvasStart.CanvasTime.Label". If the layout has no such control, the base
    // class answers for the original path.
    const bool isClocks = _isPreparing() && path.starts_with(Clock);
    D_Control* own =
        isClocks ? BattleCourseFrame::GetControl(std::string(StartClock).append(path.substr(strlen(Clock)))) : nullptr;
    return own ? own : BattleCourseFrame::GetControl(path);
}

void ArenaFrame::_setText() {
    constexpr std::pair<const char*, int> Texts[] = {{"CanvasCheck.Label", 34246},
                                                     {"CanvasRest.Label", Phrase::Reset},
                                                     {"CanvasStart.Label", 21},
                                                     {"CanvasWinFlag.CanvasReportExit.Label", 67},
                                                     {"CanvasWinFlag.CanvasCenter.CanvasRank.LabelTitle", 31227},
                                                     {"CanvasWinFlag.CanvasLeft.LabelTitle", 31498},
                                                     {"CanvasWinFlag.CanvasRight.LabelTitle", 31499},
                                                     {"LabelTip", 34550}};
    for (const auto& [label, text] : Texts) TextId(label, text);
}

void ArenaFrame::_initUI() {
    Click("CloseImg", &ArenaFrame::_end);
    Click("CanvasWinFlag.CanvasReportExit", &ArenaFrame::_end);
    Click("CanvasWinFlag.BtnReportDetail.ImageReportDetail", &ArenaFrame::_showDetails);
    Click("CanvasStart", &ArenaFrame::_begin);
    Click("CanvasCheck", &ArenaFrame::CheckFormation);
    Click("CanvasRest", &ArenaFrame::_clear);
    HideLeftovers({"CanvasWinFlag.HalvoroCanvs", "CanvasWinFlag.CanvasCenter.LabelTip"});
    Click("FilterCanvs.ButtonSetup", [this] { m_group.OpenSetup(); });
    m_group.Bind(this, "FilterCanvs.PreferBtn", "CanvasMenu.Canvas.ListBoxMenu", [this] { RefreshPreferList(); });
    m_heroes.OnClick(this, &ArenaFrame::_clickHero);
    m_heroes.OnUpdate(this, &ArenaFrame::_updateHero);
    m_heroes.Bind(this, "CanvasHero.ListBoxHero", &ArenaFrame::_fillHero);
    // The bar's height at rest. The battle moves the bar out of the window, and Show puts it back
    // with this value.
    m_barY = Get("CanvasHero")->getPositionY();
    m_results[Camp_Attacker].Bind(this, "CanvasWinFlag.CanvasLeft.ListBoxBattle", &ArenaFrame::_fillResult);
    m_results[Camp_Defender].Bind(this, "CanvasWinFlag.CanvasRight.ListBoxBattle", &ArenaFrame::_fillResult);
}

// If another screen has covered the arena, its ground is deleted, so the phase is over. Show begins a new one.
void ArenaFrame::_initData() {
    m_left = 0;
    m_isRunning = true;
    GetRoot()->GetRoot()->schedule({this, &ArenaFrame::_moveHalls});  // until the screen closes
}

void ArenaFrame::Show(E_ARANA_STATUS status) {
    constexpr float CameraSeconds = 0.5f;
    Show();
    if (!IsShow()) return;
    while (!m_placed.empty()) _takeBack(m_placed.back().hero);
    m_selected = 0;
    m_hasBegun = false;
    m_isReplay = status == Arena_Replay;
    m_fighters = {};
    m_group.Reset();
    // From now on taps on the map arrive in SendHero, with the area that was hit.
    scene()->touched = {this, &ArenaFrame::SendHero};
    const bool defends = status == Arena_Defence;
    scene()->SetHeroBaseVisible(0, !defends);
    scene()->SetHeroBaseVisible(1, defends);
    if (defends) scene()->CameraMoveToRight(CameraSeconds);
    // A battle may have left the bar lowered or still moving. It has to be back before
    // _enterPhase, whose movement is relative.
    Get("CanvasHero")->stopAllActions();
    Get("CanvasHero")->setPositionY(m_barY);
    _enterPhase(status);
    _showPlayers();
    // _listHeroes and _placeStored read this data, so it is loaded first.
    UserLocalData::s_pInstance->LoadUserLocalData(ULD_RACING);
    // A replay has nothing to place, so it skips the list of heroes.
    if (status == Arena_Replay) return scene()->PlayMapNode();
    _listHeroes();
    _placeStored();
    _refreshCount();
    // What stands on the map now is what was stored, so there is nothing to save. SendHero,
    // _clickHero and _clear enable the button again.
    Enable("CanvasCheck", false);
}

void ArenaFrame::_enterPhase(E_ARANA_STATUS status) {
    // GetControl resolves Clock by m_status, so the same call reaches a different control before
    // and after the change.
    BattleScreen::HideBigClock(*this, Clock);  // the old phase's
    m_status = status;
    BattleScreen::HideBigClock(*this, Clock);  // the new one's
    // Ends the wait that _begin started on this control. Otherwise _giveUp would still run when
    // the time is up, in the middle of the battle.
    Get("CanvasTop")->stopAllActions();
    const bool defends = status == Arena_Defence, prepares = _isPreparing(), isOver = status == Arena_Result;
    const bool fights = status == Arena_Battle || status == Arena_Replay;
    Visible({{"CloseImg", defends},
             {"CanvasCheck", defends},
             {"CanvasStart", prepares},
             {"CanvasRest", defends || prepares},
             {"CanvasHero", defends || prepares || status == Arena_Battle},
             {"FilterCanvs", status == Arena_Friend},
             {"LabelHeroNum", defends || prepares},
             {"LabelTip", defends},
             {"CanvasTop", !defends && !isOver},
             {"#CanvasTop.CanvasTime", !prepares || !GetControl(StartClock)},
             {"CanvasExit", fights},
             {"CanvasWinFlag", isOver},
             {"CanvasWinFlag.CanvasReportExit", isOver}});
    GetRoot()->ShowBackground(isOver);  // else it would cover the map
    // Both panels are hidden in each phase; _refreshCount or RespRacingBegin fills the right one
    // afterwards. That is why those calls come after this method.
    for (const char* panel : {"#CanvasProtector", "#CanvasProtector_Edit"}) Visible(panel, false);
    _offerSpeed(fights);
    if (prepares) _startClock(BattleScreen::PrepareTime, BattleScreen::Preparing);
    if (fights) _startClock(BattleScreen::FightTime, BattleScreen::Fighting);
    if (isOver) _stopClock();
    if (status == Arena_Battle) {
        D_Control* bar = Get("CanvasHero");
        // Relative to the resting height, so the bar ends at minus its own height, whatever the
        // layout. With m_barY 20 and a height of 120 it moves by -140, to -120.
        bar->runAction(engine::act::moveBy(0.3f, {0, -m_barY - float(bar->_height())}));
    }
    _placeButtons();
}

// Side by side in the middle of the window: one takes the heroes back, the other goes on.
void ArenaFrame::_placeButtons() {
    // In a window 1000 wide, with a scaled gap of 50 and a button 200 wide, the left button goes
    // to 250 and the right one to 550. CanvasStart and CanvasCheck share that place, because they
    // belong to different phases.
    const float middle = float(GetRoot()->GetRoot()->_width()) / 2, gap = float(GetFixedPos(50));
    auto* back = Get("CanvasRest");
    back->setPositionX(middle - float(back->_width()) - gap);
    for (const char* button : {"CanvasStart", "CanvasCheck"}) Get(button)->setPositionX(middle + gap);
}

void ArenaFrame::Close(bool animated) {
    if (!IsShow()) return;
    if (m_status == Arena_Battle) SceneArenaInterface::Instance()->BreakOff();  // before its heroes are gone
    for (const char* banner : {WonBanner, LostBanner}) _stopUIEffect(banner);
    PlayerFestival::m_pThis->StopFestivalRewardEffect();
    // A pending _giveUp must not run on a closed screen.
    Get("CanvasTop")->stopAllActions();
    BattleCourseFrame::Close(animated);
    // The nodes aren't removed one by one as in _takeBack, because the whole scene is deleted
    // below.
    m_placed.clear();
    m_teams = {};
    if (m_isReplay) GameBattlePlayer::Instance()->Reset();
    SceneManager::GetInstance()->DeleteArenaScene();
    Player_BattleStatic::m_pThis->Clear();
}

// ---- both players

namespace {

struct Side {
    std::string name;
    i32 power;
    std::optional<HeadInfo> head;  // none: the player's own head
};

}  // namespace

static void showPlayer(D_Canvas& panel, const Side& side) {
    panel.Text("LabelName", side.name);
    panel.Text("LabelPower", "%d", side.power);
    panel.Get<D_AvatarCanvas>("AvatarCanvas")->SetAvatar(side.head ? &*side.head : nullptr);
    if (const T_NobilityInfo* rank = StaticDB::GetNobilityInfoByBattlePower(side.power)) {
        panel.Image("ImgNobility", rank->Icon);
        panel.Image("ImgNobilityNum", rank->Icon1);
    }
}

void ArenaFrame::_showPlayers() {
    Side own{GetMainPlayer()->GetName(), i32(GetMainPlayer()->GetBattlePower()), {}},
        other{racing()->GetOpponent().Name(), racing()->GetOpponent().power, racing()->GetOpponentHead()};
    // In a replay the opponent comes from the report. If no details of him are known, he is shown
    // with power 0 and a blank head.
    if (const NewRacingReportInfo* report = m_isReplay ? watched() : nullptr) {
        const PlayerHeadInfo* known = my<Player>()->GetPlayerHeadInfoByReportId(report->video);
        other = {report->Name(), known ? known->power : 0, known ? known->head : HeadInfo{}};
    }
    // The first panel belongs to the attackers, so the player is on it only if he attacks.
    showPlayer(*Get<D_Canvas>("CanvasTop.CanvasPlayer_1"), _attacks() ? own : other);
    showPlayer(*Get<D_Canvas>("CanvasTop.CanvasPlayer_2"), _attacks() ? other : own);
    // Both bars start full, at 1 of 1, until _moveHalls finds the halls.
    for (u8 camp : {Camp_Attacker, Camp_Defender}) InitProgressMax(camp, 1);
}

// Without a report it is the player's own duel, and there he counts as the attacker.
bool ArenaFrame::_attacks() const {
    const NewRacingReportInfo* report = m_isReplay ? watched() : nullptr;
    return !report || report->attacked;
}

// ---- how much is left of their halls

static std::string barOf(u8 camp) {
    return FormatText("CanvasTop.CanvasPlayer_%d.Progress", {camp == Camp_Attacker ? 1 : 2});
}

// Also fills the bar to its maximum, so the current value has to be set after it.
void ArenaFrame::InitProgressMax(u8 camp, int hp) {
    Get<D_ProgressEx>(barOf(camp))->SetMaximum(hp);
    SetProgress(camp, hp);
}

void ArenaFrame::SetProgress(u8 camp, int hp) { Get<D_ProgressEx>(barOf(camp))->SetContentValue(hp); }

// Carries the halls' points over to the bars while the battle runs. For a hall with 300 of 1000
// the bar is first set to 1000 of 1000, then to 300. A camp without a hall keeps its bar as it is.
void ArenaFrame::_moveHalls(float) {
    if (m_status != Arena_Battle || !m_isRunning) return;
    for (u8 camp : {Camp_Attacker, Camp_Defender})
        if (const CBaseBuilding* hall = SceneArenaProcessor::Instance()->GetHall(camp)) {
            InitProgressMax(camp, hall->GetMaxHP());
            SetProgress(camp, hall->GetCurrHP());
        }
}

// ---- the heroes that can be placed. For a battle with a friend all, or those of a group; otherwise the heroes chosen
// for the arena, of each kind the best

void ArenaFrame::RefreshPreferList() {
    if (m_status != Arena_Friend) return;
    _listHeroes();
    _refreshCount();
}

void ArenaFrame::_listHeroes() {
    std::vector<Hero*> heroes;
    if (m_status == Arena_Friend) {
        heroes = m_group.GetHeroes();
        // A group without heroes is given up, and the list is asked for again after the reset.
        if (heroes.empty()) m_group.Reset();
        return _offer(heroes.empty() ? m_group.GetHeroes() : heroes);
    }
    // Ids that the player no longer has give null, which the next step removes.
    for (i32 id : m_status == Arena_Defence ? stored().secondLineup : stored().firstLineup)
        heroes.push_back(GetMainPlayer()->GetHeroById(id));
    std::erase_if(heroes, [](const Hero* hero) { return !hero || !hero->info || hero->info->UnFight; });
    // Highest level first, then highest id. The filter by Mark below keeps the first of each, so
    // this order decides who stays: of two with the same Mark at levels 45 and 30, the one at 45.
    std::ranges::sort(heroes, std::greater(), [](const Hero* hero) { return std::pair(hero->level, hero->id); });
    std::set<u16> marks;
    std::erase_if(heroes, [&](const Hero* hero) { return !marks.insert(hero->info->Mark).second; });
    // The order for display. Being stable, it leaves heroes who are equal here in the order by id
    // from above.
    std::ranges::stable_sort(heroes, std::greater(), [](const Hero* hero) {
        return std::tuple(hero->info->Awake, hero->level, hero->info->Quality);
    });
    _offer(heroes);
}

// Empty places fill the rest of the bar.
void ArenaFrame::_offer(std::vector<Hero*> heroes) {
    D_ListBox* bar = m_heroes.GetListBox();
    const int width = bar->GetTemplate()->_width();
    // A bar 600 wide with cells of 100 has six places: four heroes get two nulls behind them, nine
    // stay nine. The nulls are at the end, which _placeStored and _hasChanged rely on. A template
    // without width adds none, and nothing is divided by zero.
    heroes.resize(std::max(heroes.size(), size_t(width ? bar->_width() / width : 0)));
    m_heroes.BindItemDatas(heroes);
}

void ArenaFrame::_fillHero(D_Canvas& cell, Hero* hero) {
    cell.SetTouchEnable(hero);
    cell.Visible({{"HeroNewCanvas", hero}, {"ImgBkg1", !hero}});
    constexpr u8 Faint = 178;
    D_Control* empty = cell.Get("ImgBkg1");
    // Lets the parts inside the empty place fade along with it.
    empty->setCascadeOpacity(true);
    empty->setOpacity(Faint);
    if (!hero) return;
    auto* head = cell.Get<D_HeroNewCanvas>("HeroNewCanvas");
    head->SetHero(hero);
    head->ShowTalent(true);
    head->ShowCamp(true);
}

// Holds what changes with placing and selecting, apart from _fillHero, so that _refreshCount can
// bring the cells up to date without building them again.
void ArenaFrame::_updateHero(D_Canvas& cell, Hero* hero) {
    constexpr float Larger = 1.1f;
    const bool isSelected = hero && m_selected == hero->id;
    cell.Visible({{"ImageOK", hero && _placed(hero->id)}, {"ImageSelected", isSelected}});
    cell.setScale(isSelected ? Larger : 1);
}

// A tap on a hero who is on the map takes him back, and he waits for another place.
bool ArenaFrame::_clickHero(Hero* hero) {
    if (!hero || m_hasBegun) return false;
    m_selected = hero->id;
    if (_placed(hero->id)) {
        Enable("CanvasCheck");
        // Taken back by hand, he shouldn't return to this spot at the next Show. Places in the
        // defence aren't remembered here at all.
        if (m_status != Arena_Defence) m_lastPlaces.erase(hero->id);
    }
    // Does nothing if the hero isn't on the map, so a first tap merely selects him.
    _takeBack(hero->id);
    _refreshCount();
    return false;
}

// ---- places

static Hero* copyOf(Hero* hero) {
    // The map gets a clone, and the pet is cloned as well, so that the copy doesn't share it with
    // the player's own hero.
    Hero* copy = hero->Clone(true);
    if (copy && hero->pet) copy->SetPetInfo(hero->pet->Clone(true));
    return copy;
}

// He stands there with the pet that the server knows. 0: none
static Hero* defenderOf(Hero* hero, u16 pet) {
    Hero* copy = hero->Clone(true);
    if (copy) copy->SetPetInfo(MakePet(*copy, pet, hero->level));
    return copy;
}

// Puts the stored line-up on the map: for the defence the sites that the server knows, for an
// attack those kept on the device. It needs the list from _listHeroes and an empty m_placed.
void ArenaFrame::_placeStored() {
    if (m_status == Arena_Friend) return;  // there the player begins with an empty map
    const LocalData_Racing& kept = stored();
    for (Hero* hero : m_heroes.GetItems()) {
        // The first null begins the padding, so no hero follows.
        if (!hero) return;
        const Player_Racing::Defender* defender =
            m_status == Arena_Defence ? racing()->GetRacingHeroPetInfo(hero->info->Mark) : nullptr;
        int site = defender ? defender->site : -1;
        // `sites` and `attackers` belong together by index; the shorter one sets the limit. The
        // loop doesn't run for the defence.
        for (size_t i = 0; m_status == Arena_Attack && i < std::min(kept.sites.size(), kept.attackers.size()); ++i)
            if (kept.attackers[i] == hero->id) site = kept.sites[i];
        const CellTypeInfo* place = scene()->GetCellTypeInfoByCamp(m_status == Arena_Defence, site);
        // Site -1 means that the hero isn't in the stored line-up, and he stays off the map.
        if (!place || m_placed.size() >= MostHeroes) continue;
        const int n = int(m_placed.size()), width = place->x2 - place->x;
        const Point* last = m_status == Arena_Defence ? nullptr : Find(m_lastPlaces, hero->id);
        // The exact spot from last time counts only if it still lies in the area of the stored
        // site.
        const bool isThere = last && scene()->GetCellTypeInfo(int(last->x), int(last->y), 0) == place;
        _place(defender ? defenderOf(hero, defender->pet) : copyOf(hero), *place,
               isThere ? *last
                       : scene()->GetMapLayer()->GetMapPositionByCell(0, place->x + n % width, place->y + n * 2 % width,
                                                                      true));
    }
}

// Places the selected hero where the map was touched. A tap without a selected hero, outside an
// area, or in the other side's half is ignored.
void ArenaFrame::SendHero(int x, int y, const CellTypeInfo* place) {
    const bool defends = m_status == Arena_Defence;
    Hero* hero = m_selected ? GetMainPlayer()->GetHeroById(m_selected) : nullptr;
    if (!hero || !place || place->type != defends || !(defends || _isPreparing()) || m_hasBegun) return;
    // Compares Mark and not the id, so two different heroes with the same Mark can't stand
    // together.
    const bool isTwice = std::ranges::any_of(m_placed, [&](const Placed& placed) {
        const Hero* other = GetMainPlayer()->GetHeroById(placed.hero);
        return other && other->info->Mark == hero->info->Mark;
    });
    // The second check runs only if the first lets the hero pass, so one message appears at most.
    // After a refusal he stays selected.
    if (Refuse(m_placed.size() >= MostHeroes, Phrase::LineUpFull) || Refuse(isTwice, Phrase::SameHero)) return;
    m_selected = 0;
    _place(copyOf(hero), *place, Point(x, y));
    Enable("CanvasCheck");
    _refreshCount();
}

static engine::Ptr<INode> enter(Hero* hero, Point at, u8 facing) {
    GameLogic::m_pThis->PushNodeObjectCache(hero);
    engine::Ptr<INode> node(playback()->GetHeroNode(hero, true));
    playback()->Enter(scene()->GetMapLayer(), node, hero, at, facing, hero->info->Move_Type, hero->info->Move_Speed);
    return node;
}

// Sets a copy on the map, facing the other side, and records it. A copy without a node isn't
// recorded, so each entry of m_placed has one.
void ArenaFrame::_place(Hero* copy, const CellTypeInfo& place, Point at) {
    const u8 facing = place.type ? FacingLeft : FacingRight;
    engine::Ptr<INode> node = copy ? enter(copy, at, facing) : nullptr;
    if (!node) return;
    // Other methods look this id up among the player's own heroes, so a copy has to keep the id of
    // its original. The pet has a node of its own at the same point, or null.
    m_placed.push_back({copy->id, node, copy->pet ? enter(copy->pet, at, facing) : nullptr, u8(place.id)});
    if (m_status != Arena_Defence) m_lastPlaces[copy->id] = at;
}

const ArenaFrame::Placed* ArenaFrame::_placed(int hero) const { return First(m_placed, &Placed::hero, hero); }

// Sorted by id, so that the order of placing makes no difference to what is sent or stored.
std::vector<ArenaFrame::Placed> ArenaFrame::_placedById() const {
    std::vector<Placed> placed = m_placed;
    std::ranges::sort(placed, {}, &Placed::hero);
    return placed;
}

// Removes the hero's node and his pet's from the map before the entry goes. An unknown id is
// ignored.
void ArenaFrame::_takeBack(int hero) {
    const auto found = std::ranges::find(m_placed, hero, &Placed::hero);
    if (found == m_placed.end()) return;
    for (INode* node : {found->node.get(), found->pet.get()})
        if (node) scene()->GetMapLayer()->RemoveNode(node);
    m_placed.erase(found);
}

void ArenaFrame::_clear() {
    if (m_hasBegun) return;
    while (!m_placed.empty()) _takeBack(m_placed.back().hero);
    // Forgets the exact spots too, so _placeStored works them out from the sites again.
    if (m_status != Arena_Defence) m_lastPlaces.clear();
    m_selected = 0;
    Enable("CanvasCheck");
    _refreshCount();
}

void ArenaFrame::RemoveHero(int id) {
    // Done even while the screen is closed, because m_lastPlaces outlives Close.
    m_lastPlaces.erase(id);
    if (IsShow()) _takeBack(id);
}

// Has to follow a change of m_placed or m_selected: the count, the marks in the bar and the
// protector are all derived from them.
void ArenaFrame::_refreshCount() {
    constexpr int Count = 36554;
    TextId("LabelHeroNum", Count, m_placed.size(), MostHeroes);
    for (int i = 0; i < m_heroes.Count(); ++i) m_heroes.UpdateItemCell(m_heroes.GetCellByIndex(i));
    std::vector<Hero*> heroes;
    for (const Placed& placed : m_placed) heroes.push_back(GetMainPlayer()->GetHeroById(placed.hero));
    BattleScreen::ShowProtectorOf(*this, heroes, "CanvasProtector_Edit");
}

// ---- the defence

void ArenaFrame::CheckFormation() {
    if (!racing()->CheckRacingTime(true)) return;
    MSG_REQUEST_NEW_RACING_SAVE_DEFEND_LINEUP request{};
    for (const Placed& placed : _placedById())
        if (const Hero* hero = GetMainPlayer()->GetHeroById(placed.hero))
            request.Add({u16(placed.hero), u8(hero->level - 1), placed.site, 0, hero->talentId});
    if (Refuse(!request.count, Phrase::LineUpEmpty)) return;
    racing()->UpdateRacingHero(request);
    // The saved line-up is now the one on the map, so the button waits for the next change.
    if (IsShow()) Enable("CanvasCheck", false);
    ShowMsg(Phrase::Saved);
}

// Compares the map with the defence that the server knows. A known defender who is missing or
// stands on another site is a change. Additions show in the count: with five defenders in place
// and a sixth hero added, `kept` is 5 and m_placed has 6.
bool ArenaFrame::_hasChanged() const {
    size_t kept = 0;
    for (const Hero* hero : m_heroes.GetItems()) {
        if (!hero) break;
        const Player_Racing::Defender* defender = racing()->GetRacingHeroPetInfo(hero->info->Mark);
        const Placed* placed = _placed(hero->id);
        if (!defender) continue;
        if (!placed || placed->site != defender->site) return true;
        ++kept;
    }
    return kept != m_placed.size();
}

// ---- the battle

void ArenaFrame::_begin() {
    constexpr float Patience = 45;  // seconds; by then a lost connection has been taken up again
    using namespace engine::act;
    if (!_isPreparing() || m_hasBegun || Refuse(m_placed.empty(), Phrase::LineUpEmpty)) return;
    std::vector<Hero*> heroes;
    for (const Placed& placed : m_placed) heroes.push_back(GetMainPlayer()->GetHeroById(placed.hero));
    // Set before the request, so that neither a second tap nor the clock can begin again while the
    // answer is awaited.
    m_hasBegun = true;
    _keepPlaces();
    racing()->RacingBattleBegin(heroes);
    Get("CanvasTop")->runAction(sequence({delay(Patience), call([this] { _giveUp(); })}));
}

void ArenaFrame::_keepPlaces() {
    LocalData_Racing& kept = stored();
    const LocalData_Racing before = kept;
    kept.sites.clear();
    kept.attackers.clear();
    for (const Placed& placed : _placedById()) {
        kept.sites.push_back(placed.site);
        // Pushed together with the site, because _placeStored pairs the two lists by index.
        kept.attackers.push_back(u8(placed.hero));
    }
    // An unchanged line-up isn't written to the device again.
    if (kept == before) return;
    UserLocalData::s_pInstance->bChanged[ULD_RACING] = true;
    UserLocalData::s_pInstance->FlushData(ULD_RACING);
}

void ArenaFrame::Server_RespRacingBattleData(const MSG_RESP_BATTLE_HERO_DATA* m) {
    // The first message of a new battle drops what was received for the last one.
    if (m->isFirst) m_teams = {};
    // The comparison serves as the index: 1 for attackers, 0 otherwise. RespRacingBegin reads the
    // same array by camp.
    m_teams[m->attacks == 1] = *m;
}

static MSG_BATTLE_HERO_INFO recordOf(const NewRacingEnemyInfo::Defender& defender) {
    MSG_BATTLE_HERO_INFO record{};
    record.place = defender.site;
    // The opponent's defenders are known by their base id alone, so it fills both fields.
    record.id = record.baseId = defender.baseId;
    record.talent = defender.talent;
    record.level = defender.level;
    record.skillLevel = defender.skillLevel;
    record.inscriptionLevel = defender.inscriptionLevel;
    record.runes = defender.runes;
    return record;
}

// Adds a hero, with his pet.
void ArenaFrame::_join(SceneArenaInterface::Side& side, E_Game_Camp_State camp, Hero* hero, u8 site, Point at) {
    if (!hero) return;
    for (Hero* one : {hero, hero->pet})
        if (one) enter(one, at, camp == Camp_Attacker ? FacingRight : FacingLeft);
    // Recorded for the lists of the result, which BattleEnd fills from m_fighters.
    SetSendHeroInfo(u8(camp), hero->baseId, u8(hero->level));
    side.fighters.push_back({hero, site, {i16(at.x), i16(at.y)}});
}

// Both sides fight with the heroes that the server sends; the player's stand where he has placed them. Of heroes whom
// the server doesn't send, the client's own records count.
void ArenaFrame::RespRacingBegin() {
    constexpr u16 Site = 15;
    // An answer that comes after the screen has closed or the phase has changed is dropped.
    if (!IsShow() || !_isPreparing()) return;
    const NewRacingEnemyInfo& opponent = racing()->GetOpponent();
    SceneArenaInterface::Side own{GetUserId(), i32(GetMainPlayer()->GetBattlePower())},
        other{opponent.user, opponent.power};
    // The server's heroes are used only if both teams have arrived. With just one of them, both
    // sides are built from the client's records.
    const bool isTold = m_teams[Camp_Attacker].count && m_teams[Camp_Defender].count;
    std::map<int, MSG_BATTLE_HERO_INFO> attackers;
    for (const MSG_BATTLE_HERO_INFO& record : m_teams[Camp_Attacker].heroes()) attackers.emplace(record.id, record);
    // Loops over a copy, because _takeBack erases from m_placed. The copy also holds on to the
    // node whose position is read.
    for (const Placed& placed : std::vector(m_placed)) {
        const MSG_BATTLE_HERO_INFO* record = isTold ? Find(attackers, placed.hero) : nullptr;
        Hero* known = GetMainPlayer()->GetHeroById(placed.hero);
        // Read before _takeBack removes the node; the fighter that replaces the placed copy enters
        // at the same point.
        const Point at = placed.node->getPosition();
        _takeBack(placed.hero);
        _join(own, Camp_Attacker,
              record  ? BattleHeroToHero(*record)
              : known ? copyOf(known)
                      : nullptr,
              placed.site, at);
    }
    if (isTold)
        for (const MSG_BATTLE_HERO_INFO& record : m_teams[Camp_Defender].heroes())
            _join(other, Camp_Defender, BattleHeroToHero(record), u8(record.place & Site), {});
    else
        for (size_t i = 0; i < std::min<size_t>(opponent.count, opponent.defenders.size()); ++i)
            _join(other, Camp_Defender, BattleHeroToHero(recordOf(opponent.defenders[i])), opponent.defenders[i].site,
                  {});
    if (ExitFrame* question = ExitFrame::m_pThis.Shown()) question->Close(true);
    // Comes before ShowProtector, since entering a phase hides the protector's panels.
    _enterPhase(Arena_Battle);
    std::vector<Hero*> heroes;
    for (const auto& fighter : own.fighters) heroes.push_back(fighter.hero);
    BattleScreen::ShowProtector(*this, heroes, BattleScreen::ProtectorPanel, State_Racing);
    SceneArenaInterface::Instance()->StartBattle(GameLogic::m_pThis->GetState(), own, other);
    scene()->PlayMapNode();
}

// When the time to place heroes is over, the battle begins with those on the map. Without any heroes, or without an
// answer from the server, there is no duel. The battle itself ends without this clock.
void ArenaFrame::_timeOver() {
    if (!_isPreparing() || m_hasBegun) return;
    m_placed.empty() ? _giveUp() : _begin();
}

void ArenaFrame::_giveUp() {
    // Reports the duel as not won, so that it is closed for the server as well.
    racing()->RacingBattleEnd(0);
    _leave();
}

// ---- the result

void ArenaFrame::BattleEnd(bool attackersWon, bool isAttack) {
    if (!IsShow()) return;
    m_won = attackersWon;
    // The player's camp. In a replay he may have been the defender.
    const u8 own = _attacks() ? Camp_Attacker : Camp_Defender;
    const bool isRanked = isFriendly() || racing()->GetOpponent().rank != NewRacingEnemyInfo::Unranked;
    // A replay reports nothing. In his own duel the player attacks, so a victory of the attackers
    // is his.
    if (!m_isReplay && isRanked) racing()->RacingBattleEnd(m_won);
    if (!m_isReplay && isFriendly()) RequestRacingFriendResult(racing()->GetOpponent().user, m_won);
    // _playEnding leads to RespFestivalBattleItem, which asks for this status, so the phase
    // changes first.
    _enterPhase(Arena_Result);
    const bool counts = isAttack && !m_isReplay && !isFriendly() && isRanked;
    Visible({{Honor, counts}, {Rank, counts}});
    if (counts) _showRank(m_won);
    // The left list shows the player's side and the right one the other, whoever attacked. In the
    // replay of a defence, `own` is Camp_Defender and the defenders are on the left.
    for (const auto& [list, camp] : {std::pair(Camp_Attacker, own), {Camp_Defender, u8(!own)}})
        m_results[list].BindItemDatas({m_fighters[camp].begin(), m_fighters[camp].end()});
    // m_won speaks of the attackers. If they lost and the player defended, both values are false,
    // so they are equal and he has won.
    _playEnding(m_won == _attacks());
}

void ArenaFrame::_playEnding(bool won) {
    // Comes before RespFestivalBattleItem, which plays only on a winner's banner that can be seen.
    Visible({{WonBanner, won}, {LostBanner, !won}});
    won ? PlayVictory(*Get(WonBanner)) : _playUIEffect(LostBanner, {12});
    RespFestivalBattleItem();
    PlayResultMusic(won);
}

void ArenaFrame::RespFestivalBattleItem() {
    D_Control* banner = Get(WonBanner);
    if (IsShow() && m_status == Arena_Result && !m_isReplay && banner->IsVisibleEx())
        PlayerFestival::m_pThis->PlayFestivalItemEffect(banner);
}

// Keyed by base id: for two heroes with the same one in a camp, the later level remains.
void ArenaFrame::SetSendHeroInfo(u8 camp, u16 baseId, u8 level) { m_fighters[camp][baseId] = level; }

void ArenaFrame::_showRank(bool won) {
    const int own = racing()->GetRacingRank(), theirs = racing()->GetOpponent().rank;
    const bool rises = won && !racing()->GetRacingInfo().isSimulation;
    // The winner takes a better place from his opponent: from 50 against 30 he rises by 20, and 30
    // is shown. From 10 against 30 the difference is negative, so he stays. An opponent without a
    // positive rank gives no rise.
    const int risen = rises && theirs > 0 ? std::max(own - theirs, 0) : 0;
    auto& panel = *Get<D_Canvas>(Rank);
    panel.Text("LabelRank", "%d", own - risen);
    panel.Visible("CanvasUp", rises);
    panel.Text("CanvasUp.LabelNum", "%d", risen);
    // The prize goes by `own`, the rank without the rise shown above.
    if (const RacingEachPrize* prize = StaticDB::GetRacingEachPrize(own, false))
        Get<D_Canvas>(Honor)->Text("LabelNum", "%d", won ? prize->EachPrize.won : prize->EachPrize.lost);
}

void ArenaFrame::_fillResult(D_Canvas& cell, const Fought& hero) {
    const auto& [baseId, level] = hero;
    auto* head = cell.Get<D_HeroNewCanvas>("HeroNewCanvas");
    head->SetHeroInfo(StaticDB::GetHeroInfo(baseId));
    head->SetLabelBottom(FormatText(GetTextInfo(Phrase::ShortLevel), {level}).c_str());
}

void ArenaFrame::_showDetails() {
    const NewRacingReportInfo* report = m_isReplay ? watched() : nullptr;
    const PlayerHeadInfo* known = report ? my<Player>()->GetPlayerHeadInfoByReportId(report->video) : nullptr;
    // The head known for the report comes first, then a blank one for a report without details,
    // and without a report that of the current opponent.
    const HeadInfo other = known ? known->head : report ? HeadInfo{} : racing()->GetOpponentHead();
    BattleReportDetailFrame* details = BattleReportDetailFrame::m_pThis;
    details->SetSelfSizeType(_attacks());
    details->Show({m_won == _attacks(), GetMainPlayer()->GetName(), my<Player_Profile>()->GetHeadInfo(),
                   report ? report->Name() : racing()->GetOpponent().Name(), other},
                  false, false);
}

// ---- the way out

void ArenaFrame::_end() {
    // Leaving during the battle stops it and reports it as not won. A friend's duel gets the
    // result 2, apart from the 0 and 1 that BattleEnd sends.
    if (m_status == Arena_Battle) {
        SceneArenaInterface::Instance()->BreakOff();
        racing()->RacingBattleEnd(0);
        constexpr u8 GaveUp = 2;
        if (isFriendly()) RequestRacingFriendResult(racing()->GetOpponent().user, GaveUp);
    }
    // With unsaved changes to the defence the screen stays open, and the alert takes over.
    if (m_status == Arena_Defence && _hasChanged()) return FormationAlertFrame::m_pThis->Show(Formation_Arena, false);
    _leave();
}

void ArenaFrame::_leave() {
    // Worked out before the state changes, because isFriendly reads that state.
    const bool backToLadder = !m_isReplay && !isFriendly();
    GameLogic::m_pThis->SetGameState(State_HomeCity);
    if (backToLadder) RacingNewFrame::m_pThis->DoRequest();
}
