/*
 * Runs the screen on which the player looks after the city that guards his fires, visits other
 * members' cities and copies a layout. RefreshFrame switches between four panels, and the buttons
 * send server requests whose answers come back through the Server_ and Resp methods and
 * HolyFireMembersCame. m_owner names the city on the map and decides whether positions are saved,
 * whose name is shown and which heroes are loaded. Buildings and heroes of that city are held by
 * the edit player, so ResetData has to fill its hero list before the posts look up their heroes by
 * id.
 */
#include "Classes/UI/HolyFire/HolyFireSecondVistFrame.h"

#include "Classes/DBC/GetTextInfo.h"
#include "Classes/DBC/StaticDB_Building.h"
#include "Classes/DBC/StaticDB_Hero.h"
#include "Classes/DBC/StaticDB_HolyFire.h"
#include "Classes/Logic/City/Building.h"
#include "Classes/Logic/City/EditPlayer.h"
#include "Classes/Logic/City/Player_EditMap.h"
#include "Classes/Logic/Hero/Hero.h"
#include "Classes/Logic/Hero/HeroEvents.h"
#include "Classes/Logic/HolyFire/Player_HolyFire.h"
#include "Classes/Logic/Player/PlayerBase.h"
#include "Classes/Logic/Tools/PlainText.h"
#include "Classes/Logic/scene/BaseScene.h"
#include "Classes/Net/NetCenter/ConsortiaRecord.h"
#include "Classes/UI/Building/BuildUpgradeFrame.h"
#include "Classes/UI/Common/AlertFrame.h"
#include "Classes/UI/Common/FrameManager.h"
#include "Classes/UI/Common/WriteTexts.h"
#include "Classes/UI/Hero/HeroNewSiteFrame.h"
#include "Classes/UI/Main/EditFrame.h"
#include "uitoolkit/D_Frame.h"
#include "uitoolkit/D_ListBox.h"

// These prefixes join with the literal that follows them, so OWN "EditBtn" is the path
// "VisitCanvs.EditBtn".
#define OWN "VisitCanvs."
#define MEMBERS "AllianCanvas."
// Ids below this are the player's own heroes, ids above it are lent ones. The comparisons are
// strict on both sides, so 10000 itself counts as neither.
constexpr int LastOwnHero = 10000;

static Player_HolyFire* fire() { return Player_HolyFire::m_pThis; }

void HolyFireSecondVistFrame::_initUI() {
    WriteTexts(*this, {{"#HeroInBtn.NameLabel", 55},
                       {"#InfoBtn.NameLabel", 51},
                       {"AllianCanvas.TitleLabel", 36270},
                       {"#CopyBtn.Label", 61008},
                       {"#SureCopyBtn.Label", 61008},
                       {"SureCopyCanvas.CanvasExit.LabelText", 67},
                       {"SureCopyCanvas.TipLabel", 36289}});
    Click(OWN "CanvasExit", &HolyFireSecondVistFrame::Leave);
    Click(OWN "EditBtn", [this] {
        // the heroes leave the map, because the player is about to move their posts
        for (const Hero* hero : GetHeroes())
            for (const Hero* one : {hero, static_cast<const Hero*>(hero->pet)})
                if (one && one->node) GetEditPlayer()->GetScene()->GetMapLayer()->RemoveNode(one->node);
        // Close and not Leave, because Leave would send the positions, forget the members and end
        // the edit mode.
        Close(false);
        EditFrame::m_pThis->ShowHolyFireEidt();
    });
    // Members kept from an earlier answer are shown at once. Otherwise the panel opens only when
    // _takeMembers has got the last part of the answer.
    Click(OWN "VisitBtn", [this] {
        if (!m_members.empty()) return RefreshFrame(FireEdit_Members);
        RequestFlameGuildMemberInfo(i32(GetMainPlayer()->GetConsortiaMySelf()->consortiaId));
    });
    Click(OWN "ButtomCanvas.InfoBtn", [this] {
        if (m_selected) BuildUpgradeFrame::m_pThis->Show(m_selected, false);
    });
    Click(OWN "ButtomCanvas.HeroInBtn", [this] {
        if (m_selected) HeroNewSiteFrame::m_pThis->Show(m_selected, true);
    });
    Visible({{OWN "ButtomCanvas.InfoBtn", false}, {OWN "ButtomCanvas.HeroInBtn", false}});
    m_row.Bind(Get<D_Canvas>(OWN "ButtomCanvas"), nullptr, GetRoot()->GetWidth());
    Click(MEMBERS "CloseCanvas", [this] { RefreshFrame(FireEdit_Own); });
    Click("CopyCanvas.CanvasExit", &HolyFireSecondVistFrame::_showOwn);
    Click("CopyCanvas.CopyBtn", [this] {
        m_source = m_owner;
        RefreshFrame(FireEdit_Copy);
    });
    Click("SureCopyCanvas.CanvasExit", [this] { RefreshFrame(FireEdit_Other); });
    Click("SureCopyCanvas.SureCopyBtn", &HolyFireSecondVistFrame::CopyUpdate);
}

void HolyFireSecondVistFrame::_initData() {
    Listen(HolyFireMembersCame, &HolyFireSecondVistFrame::_takeMembers);
    // Forgets a request from an earlier opening, so that its late answer doesn't replace the map.
    m_awaited = 0;
    RefreshFrame(FireEdit_Own);
}

// Switches panels only. The map is left as it is, so a caller such as _showOwn has to load the
// city itself.
void HolyFireSecondVistFrame::RefreshFrame(E_FireEidtFrameType panel) {
    if (!IsShow()) return;
    SetSelBuilding(nullptr);
    Visible({{"VisitCanvs", panel == FireEdit_Own},
             {"AllianCanvas", panel == FireEdit_Members},
             {"ShadeFrame", panel == FireEdit_Members},
             {"CopyCanvas", panel == FireEdit_Other},
             {"SureCopyCanvas", panel == FireEdit_Copy}});
    if (panel == FireEdit_Members) _refershAllianList();
    _setNameAndFireNum();
}

void HolyFireSecondVistFrame::Leave() {
    // Positions are sent only for his own city, and before ExitHolyEditMode ends the editing that
    // they come from.
    if (m_owner == GetUserId()) GetEditPlayer()->RequsetFireChangeBuildingPos();
    FrameManager::m_pThis->PopFrame(this, true, true);  // also closes windows about the city's buildings
    m_selected = nullptr;
    m_members.clear();
    m_postHeroes.clear();
    GetEditPlayer()->ExitHolyEditMode();
}

void HolyFireSecondVistFrame::_setNameAndFireNum() {
    if (!GetRoot()) return;  // the city is there before its screen
    // _takeMembers keeps the player out of m_members, so an owner who isn't found there is taken
    // to be the player himself.
    const auto member =
        std::ranges::find_if(m_members, [this](const MsgFlameGuildMemberInfo& one) { return one.user == m_owner; });
    const bool isOwn = member == m_members.end();
    Text("NameLabel", isOwn ? std::string(GetMainPlayer()->GetName()) : PlainText(TextOf(member->name)));
    Text("HomeFireLabel", "%d", isOwn ? u32(fire()->GetInfo().fires) : u32(member->fires));
}

// ---- the building that the player has touched

void HolyFireSecondVistFrame::SetSelBuilding(Building* building) {
    const bool isKnown = building && building->info;
    // The row is hidden first, and for null or a building without info it stays hidden. m_selected
    // keeps the last building even then, which lets the exchange below tell a renewed touch from a
    // new one.
    m_row.Hide(false, [] {});
    Text(OWN "ButtomCanvas.ButtomTitleLabel", isKnown ? GetTextInfo(building->info->NameId) : "");
    if (!isKnown) return;  // if the last one is touched again, its buttons don't rise anew
    const bool isAnother = std::exchange(m_selected, building) != building;
    std::vector<D_Canvas*> buttons{Get<D_Canvas>(OWN "ButtomCanvas.InfoBtn")};
    if (building->Is(Building_HeroPost)) buttons.push_back(Get<D_Canvas>(OWN "ButtomCanvas.HeroInBtn"));
    Visible(OWN "ButtomCanvas");
    m_row.Show(buttons, isAnother, [] {});
}

// ---- other members

void HolyFireSecondVistFrame::_takeMembers(const MSG_RESP_FLAME_GUILD_MEMBER_INFO* part) {
    for (const MsgFlameGuildMemberInfo member : part->members()) {
        // a repeated request tells the members twice
        std::erase_if(m_members, [&](const auto& known) { return known.user == member.user; });
        if (member.user != GetUserId()) m_members.push_back(member);
    }
    if (part->isLast != 1 || m_owner != GetUserId()) return;  // the player looks at a member's city already
    // Sorting waits for the last part, so the list isn't shown half filled. Members with equal
    // fires keep the order in which they came.
    std::ranges::stable_sort(m_members, std::greater(), [](const auto& member) { return u32(member.fires); });
    RefreshFrame(FireEdit_Members);
}

void HolyFireSecondVistFrame::_refershAllianList() {
    constexpr int Fires = 14;  // the resource that a touch explains
    auto* list = Get<D_ListBox>(MEMBERS "AllianListBox");
    // Rows are built anew only if their number has changed. The loop fills reused rows again,
    // handlers included.
    if (list->Count() != int(m_members.size())) list->Build(int(m_members.size()));
    for (int row = 0; const MsgFlameGuildMemberInfo& member : m_members) {
        auto* item = list->Data(row++)->Get<D_Canvas>("ItemCanvas");
        item->Text("ItemLab", PlainText(TextOf(member.name)));
        item->Text("FireLab", "%d", u32(member.fires));
        item->Get("Fire")->setTag(Fires);
        item->Click("Fire", [this](D_Control* icon) { _IconClick(icon); });
        WriteTexts(*item, {{"SeeBtn.BtnLab", 1206}, {"CopyBtn.BtnLab", 61008}});
        // The handlers capture the user's id and no reference to member, because a later answer
        // moves or erases elements of m_members.
        item->Click("SeeBtn", [this, user = member.user] { _ask(user, FlameLayout_See); });
        item->Click("CopyBtn", [this, user = member.user] {
            // This only remembers the source; the request goes out from CopyUpdate.
            m_source = user;
            AlertFrame::m_pThis->Show(Alert_CopyHolyFireBase, true);
        });
    }
}

int HolyFireSecondVistFrame::GetUserSkinID(i64 user) {
    const auto member =
        std::ranges::find_if(m_members, [=](const MsgFlameGuildMemberInfo& one) { return one.user == user; });
    return member == m_members.end() ? 0 : i32(member->skin);
}

// A copy changes the player's own city, so its answer is expected with him as owner, not the
// member. If user 5 copies from 7, the request names 7 but m_awaited is 5; if he only looks at 7,
// both are 7.
void HolyFireSecondVistFrame::_ask(i64 owner, E_FlameLayout kind) {
    m_awaited = kind == FlameLayout_Copy ? GetUserId() : owner;
    RequestBattleBuildInfo(owner, kind);
}

void HolyFireSecondVistFrame::_showOwn() {
    my<Player_EditMap>()->CreateHolyFireEidtMap(GetUserId());
    RefreshFrame(FireEdit_Own);
}

void HolyFireSecondVistFrame::CopyUpdate() {
    // A source of 0 means that no city was chosen, so nothing is asked.
    if (m_source) _ask(m_source, FlameLayout_Copy);
}

void HolyFireSecondVistFrame::Server_RespBattleBuildInfo(const MSG_RESP_BATTLE_BUILDINFO* message) {
    // the player hasn't asked for this city, or has asked for another one since
    if (!IsShow() || message->owner != m_awaited) return;
    // Cleared so that a second answer for the same city isn't taken.
    m_awaited = 0;
    // Only a copy awaits the player's own id, since the member list leaves him out. Returning here
    // also skips the save below, which would send the positions from before the copy.
    if (message->owner == GetUserId()) return _showOwn();
    if (m_owner == GetUserId()) GetEditPlayer()->RequsetFireChangeBuildingPos();  // what he has moved stays there
    my<Player_EditMap>()->CreateHolyFireEidtMap(message->owner);
}

// ---- posts

std::vector<Building*> HolyFireSecondVistFrame::_posts() {
    std::vector<Building*> posts;
    for (const auto& [id, building] : GetEditPlayer()->GetBuildingList())
        if (building->Is(Building_HeroPost)) posts.push_back(building);
    return posts;
}

std::vector<Hero*> HolyFireSecondVistFrame::GetHeroes() {
    std::vector<Hero*> heroes;
    for (const auto& [id, hero] : GetEditPlayer()->GetHeroList()) heroes.push_back(hero);
    return heroes;
}

// Gives the edited city a hero unless he is null or his id is already there, so the first one with
// an id stays. The site is cleared because IsCanFightHero takes Site_Base as the sign that a hero
// stands at a post here.
static void add(Hero* hero) {
    if (!hero || GetEditPlayer()->GetHeroById(hero->id)) return;
    hero->SetSiteData(Site_None, 0);
    GetEditPlayer()->GetHeroList()[u16(hero->id)] = hero;
}

// The pet is cloned separately, so that the copy gets a pet of its own and not the one of the
// player's hero.
static Hero* copyOf(Hero& hero) {
    Hero* copy = hero.Clone(true);
    if (copy && hero.pet) copy->SetPetInfo(hero.pet->Clone(true));
    return copy;
}

// Uses the battle record of a lent hero if there is one, and otherwise builds him from the ally
// entry alone.
static Hero* make(const FlameAssistHero& ally) {
    const MSG_BATTLE_HERO_INFO* record = fire()->GetAssistHeroInfoById(ally.id);
    return record ? BattleHeroToHero(*record) : MakeHero(ally);
}

// The edited city needs copies of the heroes, because it deletes its objects with the map.
void HolyFireSecondVistFrame::ResetData(i64 owner) {
    m_owner = owner;
    // The buildings of the former layout go with its map, so this pointer mustn't outlive them.
    m_selected = nullptr;
    if (owner == GetUserId()) {
        for (const auto& [id, hero] : GetMainPlayer()->GetHeroList())
            if (hero->IsFreeToFight() && !fire()->IsAllyHero(hero->id)) add(copyOf(*hero));
        for (const FlameAssistHero& ally : fire()->GetAllies()) add(make(ally));
    } else {
        // An owner whose records haven't come gets an empty entry from operator[], and so no
        // heroes.
        for (const MSG_BATTLE_HERO_INFO& record : m_postHeroes[owner]) add(BattleHeroToHero(record));
    }
    _setNameAndFireNum();
}

void HolyFireSecondVistFrame::RefreshBindHeroBase() {
    // Each post still stores its hero's id, which is enough to find him again. A post whose id has
    // no hero is bound to null.
    for (Building* post : _posts())
        GetEditPlayer()->_bindHeroBase(post, GetEditPlayer()->GetHeroById(int(post->stored)));
    _setNameAndFireNum();
}

void HolyFireSecondVistFrame::RefreshBuildHeroPos(Building* building) {
    // Unlike RefreshBindHeroBase, this leaves a post without a hero alone.
    Hero* hero = building->IsHeroPost() ? GetEditPlayer()->GetHeroById(int(building->stored)) : nullptr;
    if (hero) GetEditPlayer()->_bindHeroBase(building, hero);
}

// The player can post six of his own heroes, each of another name, and one lent hero.
int HolyFireSecondVistFrame::IsCanFightHero(const Hero* hero, int mark, int posted) {
    // mark and posted are treated as the Mark and id of the hero who stands at the chosen post
    // now, with a mark of 0 if there is none.
    enum { Free, SameName, Full };
    constexpr int Most = 6;
    int own = 0;
    for (const Building* post : _posts()) own += post->stored > 0 && post->stored < LastOwnHero;
    // Replacing one of his own heroes doesn't raise the count, so the limit matters only for an
    // empty post or one with a lent hero. With six posted, mark 0 gives 2 (Full), while mark 12
    // with posted 300 goes on to the names.
    if ((!mark || posted > LastOwnHero) && own >= Most) return Full;
    // A posted hero of the same Mark is in the way unless he is the one being replaced. If Mark 12
    // is posted, another hero with Mark 12 gets 0 when mark is 12, and 1 when mark is 30.
    for (const Hero* other : GetHeroes())
        if (other->id < LastOwnHero && other->siteType == Site_Base && other->info->Mark == hero->info->Mark)
            return mark == other->info->Mark ? Free : SameName;
    return Free;
}

int HolyFireSecondVistFrame::IsCanFightAllyHero(int posted) {
    // The value 3 goes on after the 1 and 2 of IsCanFightHero, so the reasons stay distinct across
    // both methods.
    enum { Free, OneIsEnough = 3 };
    // A lent hero can only be replaced at his own post. If 10005 is posted, that post gives 0 and
    // another one gives 3.
    for (const Building* post : _posts())
        if (post->stored > LastOwnHero) return int(post->stored) == posted ? Free : OneIsEnough;
    return Free;
}

template <class Value>
static i64 sumOf(const std::vector<Building*>& posts, Value value) {
    // Posts whose stored id has no hero add nothing to the sum.
    i64 sum = 0;
    for (const Building* post : posts)
        if (Hero* hero = GetEditPlayer()->GetHeroById(int(post->stored))) sum += value(*hero);
    return sum;
}

i64 HolyFireSecondVistFrame::GetBattleHerosAtk() {
    // The heroes' values are added up first and converted once, so CalcFlamePlunderAttr gets the
    // total and not each hero's share.
    const auto attack = [](Hero& hero) { return i64(hero.GetAttack()) + hero.GetAttackAdd(true); };
    return StaticDB::CalcFlamePlunderAttr(sumOf(_posts(), attack), StaticDB::Flame_Attack);
}

i64 HolyFireSecondVistFrame::GetBattleHerosHp() {
    const auto hp = [](Hero& hero) { return i64(hero.GetMaxHP()) + hero.GetHpAdd(true); };
    return StaticDB::CalcFlamePlunderAttr(sumOf(_posts(), hp), StaticDB::Flame_HitPoints);
}

void HolyFireSecondVistFrame::RequBindHeroInBuild(const Building* building, int hero) {
    constexpr int Nobody = -1;
    // Choosing the hero who is already there takes him away: with 42 stored, 42 sends -1, while 57
    // sends 57.
    RequestFlameSetHeroBase(building->id, hero == int(building->stored) ? Nobody : hero);
}

void HolyFireSecondVistFrame::Server_RespFlameHeroInfo(const MSG_RESP_FLAME_HERO_INFO* message) {
    // Replaces what was known for this owner. A city already on the map doesn't change, because
    // ResetData reads the records only when it loads a layout.
    m_postHeroes[message->owner] = AllOf(message->heroes());
}

void HolyFireSecondVistFrame::RespSetHeroInBuild(const MSG_RESP_FLAME_SETHEROBASE* message) {
    // The building id is looked up in the city on the map, so an answer that comes while a
    // member's city is shown mustn't be applied. A result other than 0 changes nothing either.
    const bool isSeen = IsShow() && m_owner == GetUserId() && !message->result;
    Building* building = isSeen ? GetEditPlayer()->GetBuilding(message->building) : nullptr;
    if (!building) return;
    Hero* hero = message->hero > 0 ? GetEditPlayer()->GetHeroById(message->hero) : nullptr;
    const bool isAlly = hero && hero->id > LastOwnHero;  // the message describes lent heroes more fully
    // The record is used only if it belongs to this very hero, and before he is bound to the post.
    if (isAlly && message->record.id == hero->id) BattleHeroToHeroEx(message->record, hero);
    GetEditPlayer()->_bindHeroBase(building, hero);
    NC::Notify(HeroChanged, true);
}
