/*
 * Holds the state of one plot of the sand table and draws it. SetBuild, SetPvpField and SetEvent
 * take in the server's records; storage, time held and protection are then worked out from the
 * server's clock whenever they are asked for. These setters don't draw the new state, so Refresh
 * has to follow them. It compares the picture wanted by _look with the one on the map, swaps the
 * node only if they differ, and then renews the signs above it. The teams of monsters are kept
 * apart from the fields, by plot.
 */
#include "Classes/Logic/SandTable/SandTableField.h"

#include "Classes/DBC/StaticDB_Hero.h"
#include "Classes/Logic/Bag/CItemMgr.h"
#include "Classes/Logic/Game/AudioManager.h"
#include "Classes/Logic/Game/Configuration.h"
#include "Classes/Logic/Player/PlayerBase.h"
#include "Classes/Logic/Player/ServerTime.h"
#include "Classes/Logic/SandTable/PuzzlePlayer.h"
#include "Classes/Logic/Tools/Tool_Time.h"
#include "Classes/Logic/scene/ActionPlayer.h"
#include "Classes/Logic/scene/Bubble.h"
#include "Classes/Logic/scene/PuzzleScene.h"
#include "Classes/Logic/scene/UIEffectPlayer.h"
#include "Classes/UI/Common/OfUser.h"
#include "Classes/UI/Reward/GetRewardFrame.h"
#include "Classes/UI/SandTable/SandTableMonsterFrame.h"
#include "map/NodeManager.h"
#include "uitoolkit/D_Label.h"

// Both are in seconds, so the protection lasts 14400.
constexpr int Hour = 3600, Protection = 4 * Hour;
constexpr auto Object_SandTable = E_GameObjectType(7);

static SandTableField::E_Kind kindOf(const T_STL_PLOT& plot) {
    // A type above Function counts as Function, so that m_kind holds no kind the switches don't
    // know.
    return SandTableField::E_Kind(std::min<int>(plot.Type, SandTableField::Function));
}

SandTableField::SandTableField(const T_STL_PLOT& plot)
    : GameObject(Object_SandTable), m_plot(plot), m_kind(kindOf(plot)) {
    SetBaseID(plot.Id);
}

// Whether the plot has something of its own to show. Level 0 means that nothing is built, and an
// event that is done counts as none. Only plots that aren't active show a chest or a fixed event.
bool SandTableField::IsActive() const {
    switch (m_kind) {
        case Building:
            return m_level;
        case PvpField:
            return m_pvp.has_value();
        case Event:
        case Monsters:
            return m_event.id && m_event.state != m_event.Done;
        default:
            return true;
    }
}

// ---- buildings that yield essence

const T_STL_BuildInfo* SandTableField::GetBuilding() const {
    return IsRes() ? StaticDB::GetBuildInfoSTL(u16(m_kind)) : nullptr;
}
const T_STL_BuildLvlInfo* SandTableField::GetLevel() const {
    return IsRes() ? StaticDB::GetBuildSTLLvlInfo(u16(m_kind), m_level) : nullptr;
}
const T_STL_BuildLvlInfo* SandTableField::GetNextLevel() const {
    // A building can't rise above the level of the player's sand table: at level 3 on a table of
    // level 3 there is no next one. A next level without a cost isn't offered either.
    const bool mayRise = GetLevel() && m_level < GetPuzzlePlayer()->GetLevel();
    const auto* next = mayRise ? StaticDB::GetBuildSTLLvlInfo(u16(m_kind), u8(m_level + 1)) : nullptr;
    return next && next->cost ? next : nullptr;
}

// Buildings belong to the player in any case; a field does only while its record names him as
// owner.
bool SandTableField::IsOwer() const { return m_kind == Building || (m_pvp && m_pvp->owner == GetUserId()); }

// The storage grows every five seconds.
int SandTableField::GetStorage() const {
    constexpr i64 Step = 5;
    const T_STL_BuildLvlInfo* level = GetLevel();
    if (!level) return 0;
    // The storage of others doesn't grow here: it stays at what the record allowed the player to
    // take.
    if (!IsOwer()) return m_stored;
    // Only full steps count, and a moment that lies ahead of the clock counts as no time.
    const i64 steps = std::max<i64>(ServerNow() - m_storedAt, 0) / Step;
    // After 23 seconds at 720 an hour there are 4 steps: 4 * 5 * 720 / 3600 = 4. Multiplying first
    // keeps small yields from being rounded away. The limit is the level's capacity, but 120
    // already stored stay 120 even if only 100 fit.
    return int(std::min<i64>(m_stored + steps * Step * level->Resource_Productivity / Hour,
                             std::max<i64>(level->Resources_Stored, m_stored)));
}

bool SandTableField::IsWorthCollecting() const {
    constexpr i64 Part = 20;
    const T_STL_BuildLvlInfo* level = GetLevel();
    // The player's own plots need a twentieth of their capacity, such as 50 of 1000. With others,
    // anything above 0 will do.
    return level && GetStorage() > 0 && (!IsOwer() || GetStorage() * Part >= level->Resources_Stored);
}

int SandTableField::GetUpgradeLeft() const { return int(TimeLeft(m_upgradeEnd)); }
int SandTableField::GetHeld() const { return m_pvp ? int(std::max<i64>(ServerNow() - m_heldSince, 0)) : 0; }
int SandTableField::GetProtectionLeft() const {
    // Runs from the moment the field was taken: held for 3600 seconds, it has 10800 left. The
    // player's own fields and those without an owner have none.
    return m_pvp && !IsOwer() && m_pvp->owner ? std::max(Protection - GetHeld(), 0) : 0;
}

// Amount and moment belong together, since GetStorage reckons the growth from there.
void SandTableField::SetStorage(int storage, i64 since) {
    m_stored = storage;
    m_storedAt = since;
}

void SandTableField::SetBuild(const Told<MSG_RESP_SANDTABLEBUILDINFO_TEMP>* record) {
    // Without a record the level is 0, which makes the plot inactive.
    m_level = record ? record->level : 0;
    SetStorage(record ? record->storage : 0, record ? record->at : 0);
}

void SandTableField::SetPvpField(const Told<MSG_RESP_SANDTABLEPVPFIELD_TEMP>* record) {
    if (!record) {
        m_pvp.reset();
        m_level = 0;
        return SetStorage(0);
    }
    // Must be set before IsOwer is asked below, because that reads the owner from it.
    m_pvp = *record;
    // Turns a length of time into a moment: held 600 at 5000 gives 4400, and from then on GetHeld
    // needs no further message.
    m_heldSince = record->at - record->held;
    // The record carries experience, not a level. Less than zero counts as 0, since it would
    // become huge when made unsigned.
    const T_STL_BuildLvlInfo* level = StaticDB::GetBuildSTLLvlInfoByExp(PvpField, u32(std::max(record->exp, 0)));
    m_level = level ? level->level : 0;
    // An amount to collect goes first. Otherwise the player's own field takes the storage of the
    // record, and that of others gets nothing.
    SetStorage(record->collectable > 0 ? record->collectable : IsOwer() ? record->storage : 0, record->at);
}

void SandTableField::BeginUpgrade() {
    // Takes the time from the level the field has now, so the new level must be set before this is
    // called.
    if (const T_STL_BuildLvlInfo* level = GetLevel()) m_upgradeEnd = ServerNow() + level->UpTime;
}

void SandTableField::Upgrade(u8 level, int storage) {
    // A repeated answer with the same level would otherwise start the time of the upgrade again.
    if (level <= m_level) return;
    m_level = level;
    SetStorage(storage);
    BeginUpgrade();
}

// Buildings are named to the server by plot, fields by the id in their record. The storage is
// emptied at once, so a second tap finds nothing to gather.
void SandTableField::RequestGainRes() {
    if (m_kind == Building) RequestGainSandTableBuildRes(GetId());
    if (m_pvp) RequestCollectPvpField(m_pvp->id);
    SetStorage(0);
}

// ---- events and monsters

namespace {

struct Camp {
    int team = 0, head = 0;  // head: the first monster, whom the others follow
};
OfUser<std::map<int, Camp>> s_camps;  // by plot: a team keeps its figure when the player leaves the map

}  // namespace

// The key that an event needs; 0: none.
static int keyOf(u16 event) {
    const T_STL_Event* info = StaticDB::GetSTLEvent(event);
    return info ? info->Condition_Item : 0;
}

void SandTableField::SetEvent(const MSG_RESP_SANDTABLEVENT_TEMP* record) {
    const bool isGone = !record || record->state == record->Done;
    // Has to run while m_event still holds the old team, because both questions are answered from
    // it.
    if (isGone && GetMonsterHeamId() && IsActive()) SandTableMonsterFrame::m_pThis->TeamGone(GetMonsterHeamId());
    const u16 before = m_event.id;
    m_event = record ? *record : MSG_RESP_SANDTABLEVENT_TEMP{};
    // Events that need the same key look the same, so one may follow another without a new node.
    // Monsters are alike only if the team is the same.
    const bool isAlike = m_kind == Event ? keyOf(m_event.id) == keyOf(before) : m_event.id == before;
    if (!IsActive() || !isAlike) m_isSelected = false;
    if (PuzzleScene* scene = GetPuzzlePlayer()->GetScene(); scene && IsActive() && !isAlike) {
        scene->RemoveBuilding(this);  // the next one comes up as on an empty plot
        m_look = {};
    }
    if (m_kind != Monsters || !record) return;
    // The head is looked up once for a team and then kept, so its figure stays the same. Another
    // team, or a head of 0, brings a new lookup; a team that has gone clears the entry.
    Camp& camp = (*s_camps)[GetId()];
    const int team = int(m_event.id);
    if (isGone)
        camp = {};
    else if (camp.team != team || !camp.head)
        camp = {team, int(StaticDB_ST::GetSTMonsterTeamHead(team))};
}

// ---- on the map

void SandTableField::SetCanReach(bool canReach) {
    if (canReach == m_canReach) return;
    // Kept even when there is no scene, because Refresh passes it on when the node is added.
    m_canReach = canReach;
    PuzzleScene* scene = GetPuzzlePlayer()->GetScene();
    if (!scene) return;
    scene->SetPuzzleStatus(GetId(), !canReach);
    if (node && _isPartOfPlot()) scene->SetBuildingStatus(this, !canReach);
}

void SandTableField::SetSelected(bool selected) {
    // Read by kind; a kind with 0 makes no sound.
    constexpr std::array<u16, 6> Sounds{0, 168, 150, 171, 0, 0};
    const bool answers = selected && IsActive() && !GetUpgradeLeft();
    if (answers && Sounds[m_kind]) AudioManager::m_pThis->PlayEffect(Sounds[m_kind], false);
    // A plot out of reach still sounds when it is chosen but isn't shown as selected. Nothing
    // answers while an upgrade is running.
    m_isSelected = answers && m_canReach;
    Refresh();
}

// Figures and finds don't turn grey with the ground, so that the player sees what he could walk to.
bool SandTableField::_isPartOfPlot() const { return !m_look.isFigure && IsActive(); }

// The picture's level for the key that the event needs. Without the key a selected event shakes.
int SandTableField::_eventLevel() const {
    constexpr int Copper = 71, Silver = 72, Locked = 9;
    // Item 71 gives level 3, 72 gives 2 and anything else 1. A selected event that needs 72 while
    // the bag has none gets 2 + 9 = 11.
    const int key = keyOf(m_event.id), level = key == Copper ? 3 : key == Silver ? 2 : 1;
    const bool isTried = m_isSelected && m_plot.ImgId3;
    return isTried && !CItemMgr::m_pThis->GetItemNumByID(u16(key)) ? level + Locked : level;
}

SandTableField::Look SandTableField::_look() const {
    constexpr int Gatherer = 20312, FixedNode = 20338, ChestNode = 20337;
    // The second picture is for the selected plot; without one the usual picture stays.
    const int usual = m_isSelected && m_plot.ImgId3 ? m_plot.ImgId3 : m_plot.ImgId2;
    if (!IsActive())
        return m_advanced == Chest ? Look{ChestNode, 1} : m_advanced == FixedEvent ? Look{FixedNode, 1} : Look{};
    switch (m_kind) {
        case Building:
            // One level lower while the building is being upgraded.
            return {Gatherer, m_level - (GetUpgradeLeft() ? 1 : 0)};
        case PvpField:
        case Function:
            return {usual, 1};
        case Event:
            return {usual, _eventLevel()};
        case Monsters:
            // The head serves as the hero's id, and the last value marks it as a figure for
            // Refresh.
            return {(*s_camps)[GetId()].head, 1, true};
        default:
            return {};
    }
}

void SandTableField::Refresh() {
    PuzzleScene* scene = GetPuzzlePlayer()->GetScene();
    if (!scene) return;
    if (m_kind == Event && IsActive() && !m_look.node && GetRewardFrame::m_pThis.Shown()) return;  // comes up after it
    // Most calls end with the same look and leave the node alone.
    if (const Look look = _look(); look != m_look) {
        // Both questions need the old look, so they are answered before m_look changes. Rising
        // from 2 to 3 first keeps picture 2, as _look takes one off during the upgrade; when the
        // time is over it gives 3, and this becomes true.
        const bool hasRisen = m_kind == Building && m_look.node == look.node && look.level > m_look.level;
        const bool isNew = !m_look.node && IsActive(), hasCome = isNew && GetPuzzlePlayer()->CanMsgExcute();
        scene->RemoveBuilding(this);
        m_look = look;
        const T_HeroInfo* hero = look.isFigure ? StaticDB::GetHeroInfo(u16(look.node)) : nullptr;
        INode* shown = !look.node      ? nullptr
                       : look.isFigure ? ActionPlayer::GetInstance()->GetHeroNodeByHeroBaseId(look.node, true)
                                       : NodeManager::GetInstance()->GetNode(look.node, look.level);
        scene->AddBuilding(GetId(), shown, this, !m_canReach && _isPartOfPlot(), hero ? hero->Move_Type : 1, isNew);
        if (shown && look.isFigure) ActionPlayer::GetInstance()->PlayAction(shown, Action_Stand, Dir_Down, 0, true);
        // Only an event or a team that turns up while the player can act gets the lights; one that
        // is drawn in between comes without them.
        if (shown && hasCome && (m_kind == Event || m_kind == Monsters))
            for (int light : {78, 79}) UIEffectPlayer::GetInstance()->PlayEffect(light, shown);
        // _showTips waits five seconds from here before it offers anything to gather.
        if (isNew) m_builtAt = ServerNow();
        if (hasRisen) _playRisen();
    }
    // Done even if the look is unchanged, since bars and bubbles depend on the time.
    if (node) _showTips();
}

void SandTableField::_playRisen() {
    constexpr u16 Risen = 151;
    GetPuzzlePlayer()->GetScene()->PlayUpdateAction(GetId());
    AudioManager::m_pThis->PlayEffect(Risen, false);
}

// ---- signs over the plot

static D_Image* addPicture(engine::Node* holder, const char* file) {
    auto* picture = engine::autorelease(new D_Image(80, 80));
    picture->SetSizeMode(Size_Fit);
    picture->SetImage(file);
    picture->setIgnoreAnchor(false);
    picture->setAnchor({0.5f, 0.5f});
    holder->addChild(picture);
    return picture;
}

// How many of the chest's boxes are still closed, on a round stone.
static void showClosed(INode* node, int closed) {
    constexpr int Sign = 300, Number = 302;
    // The sign is built once for a node and found again by its tag; later calls only change the
    // number.
    engine::Node* sign = node->getChildByTag(Sign);
    if (!sign) {
        sign = engine::Node::create();
        addPicture(sign, "ui/res/RoundStone.png")->setPosition(56, -30);
        auto* number = engine::autorelease(new D_Label(100, 60));
        number->SetBmpFont("font_1.fnt", false);
        number->SetFontSize(50 + g_FontFixed);
        number->setIgnoreAnchor(false);
        number->setAnchor({0.5f, 0.5f});
        number->setPosition(56, -27);
        sign->addChild(number, 1, Number);
        node->AddTip(sign);
        sign->setTag(Sign);
    }
    static_cast<D_Label*>(sign->getChildByTag(Number))->SetText(closed);
}

// Whether somebody else's field is protected or can be taken. Null: neither is worth showing.
void SandTableField::_showMark(const char* picture, float x) {
    constexpr int Mark = 253;
    // The holder and the picture inside it share one tag; each is looked up in its own parent.
    // Without a picture the mark is hidden, not removed.
    engine::Node* mark = node->getChildByTag(Mark);
    if (!mark && !picture) return;
    if (!mark) {
        mark = engine::Node::create();
        addPicture(mark, picture)->setTag(Mark);
        node->AddTip(mark);
        mark->setTag(Mark);
    }
    mark->setVisible(picture);
    if (!picture) return;
    static_cast<D_Image*>(mark->getChildByTag(Mark))->SetImage(picture);
    mark->setPositionX(x);
}

void SandTableField::_showTips() {
    // Three boxes in all: with one opened, the stone shows 2.
    if (m_advanced == Chest && !IsActive()) return showClosed(node, 3 - GetPuzzlePlayer()->GetChest().GetOpened());
    if (!IsRes()) return;
    constexpr int BarWidth = 166, UntilCollected = 5;
    // An upgrade goes before the protection, as there is one bar for both.
    const int left = GetUpgradeLeft() ? GetUpgradeLeft() : GetProtectionLeft();
    const T_STL_BuildLvlInfo* level = GetLevel();
    // Essence is offered only if nothing is being upgraded, the amount is worth it and the player
    // has room for it.
    const bool isReady = !GetUpgradeLeft() && ServerNow() >= m_builtAt + UntilCollected && IsWorthCollecting() &&
                         GetPuzzlePlayer()->HasRoomForEssence();
    const bool isOthers = m_kind == PvpField && !IsOwer();
    const engine::Point tip = node->GetTipPoint();
    if (left && level && !isReady) {
        // The bar fills as time passes: with 3600 of 14400 seconds left it stands at 10800.
        const int total = GetUpgradeLeft() ? level->UpTime : Protection;
        if (!Bubble::BarOf(node, Bubble_Progress))
            Bubble::MakeBar(node, Bubble_Progress, BarWidth, "ui/res/pro3/pro_building.png");
        const engine::Point besideTheMark = isOthers ? engine::Point(45, -20) : engine::Point();
        // The offset is divided by the node's scale to look equally wide on each node: at a scale
        // of 0.5, 45 becomes 90.
        node->getChildByTag(Bubble_Progress)->setPosition(tip + besideTheMark * (1 / node->getScale()));
        Bubble::FillBar(node, Bubble_Progress, total, total - left, FormatTimeLeft(u32(left)));
    } else if (Bubble::BarOf(node, Bubble_Progress)) {
        Bubble::RemoveBar(node, Bubble_Progress);
        if (IsOwer()) _playRisen();
    }
    constexpr float BesideTheBar = 88;  // the bar has the same size on every node
    // Only fields of others carry a mark, and not while there is something to collect. While
    // protection or an upgrade runs it shows the shield and moves left to make room for the bar.
    _showMark(isReady || !isOthers ? nullptr
              : left               ? "ui/res/flame_defend.png"
                                   : "ui/res/flame_grab.png",
              tip.x - (left ? BesideTheBar / node->getScale() : 0));
    D_Canvas* bubble =
        Bubble::ShowIcon(node, {Bubble_Collect, {70, 70}, 30, {GetPuzzlePlayer(), &PuzzlePlayer::CollectTouched}},
                         isReady ? "ui/res/blueCrystal.png" : "", GetId());
    if (!bubble) return;
    // The bubble's controls ask IsTouchable, so a tap on one obeys the same rule as GainResource.
    for (D_Control* control : bubble->GetControls())
        control->SetEventCheck({GetPuzzlePlayer(), &PuzzlePlayer::IsTouchable});
}
