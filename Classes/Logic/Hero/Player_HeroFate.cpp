/*
 * Keeps the fates of the player's heroes by mark, so that all forms of a hero share one, and works
 * out from them a map's points, its reached chapters, open rewards and possible upgrades. The
 * server's answers fill m_fates and m_rewards, and _apply then copies the level into the heroes
 * with that mark. The queries join this state with the static tables and the player's stocks. A
 * request for a reward sets m_rewardAwaited, which holds back further requests for a while.
 */
#include "Classes/Logic/Hero/Player_HeroFate.h"

#include "Classes/DBC/OldGoodsKind.h"
#include "Classes/DBC/Phrase.h"
#include "Classes/DBC/StaticDB_Hero.h"
#include "Classes/DBC/StaticDB_HeroFate.h"
#include "Classes/DBC/StaticDB_Item.h"
#include "Classes/DBC/Table.h"
#include "Classes/Logic/Bag/CItemMgr.h"
#include "Classes/Logic/Game/CmdMgr.h"
#include "Classes/Logic/Game/StepManager.h"
#include "Classes/Logic/Hero/Hero.h"
#include "Classes/Logic/Hero/HeroEvents.h"
#include "Classes/Logic/Hero/Player_HeroPosts.h"
#include "Classes/Logic/Player/Player.h"
#include "Classes/Logic/Player/Player_Power.h"
#include "Classes/Logic/Player/Player_Res.h"
#include "Classes/Logic/Player/ServerTime.h"
#include "Classes/Logic/Tools/ToastFor.h"
#include "Classes/Net/NetCenter/HeroFateHandler.h"
#include "Classes/UI/Hero/HeroEntranceFrame.h"
#include "Classes/UI/HeroFate/HeroMainFateSubFrame.h"
#include "Classes/UI/HeroFate/HeroNewFateHeroesFrame.h"
#include "Classes/UI/HeroFate/HeroNewFateUpgradeFrame.h"
#include "Classes/UI/Reward/GetRewardFrame.h"

void Player_HeroFate::Clear() {
    m_fates.clear();
    m_rewards.clear();
    m_rewardAwaited = 0;
}

// ---- answers

bool Player_HeroFate::_keep(const SingleHeroFateInfo& fate) {
    const T_HeroInfo* hero = StaticDB::GetHeroInfo(fate.hero);
    // Without static data there is no mark to file the fate under, so it is dropped. If two forms
    // with the same mark arrive, the later one replaces the earlier.
    if (!hero) return false;
    m_fates[hero->Mark] = fate;
    return true;
}

static void addAvatar(std::vector<u16>& avatars, u16 hero) {
    const T_HeroInfo* info = StaticDB::GetHeroInfo(hero);
    // The avatar is looked up by the icon of the hero's form; 0 means that there is none to add.
    if (const u16 avatar = info ? StaticDB::GetHeroIDByIcon(info->Icon_a.data()) : 0) avatars.push_back(avatar);
}

void Player_HeroFate::_apply(u16 mark) const {
    // The player may own several forms of one hero, so the loop goes on after the first match.
    for (const auto& [id, hero] : GetMainPlayer()->GetHeroList())
        if (hero->info && hero->info->Mark == mark) hero->SetFateLvl(GetHeroFateLv(mark));
}

void Player_HeroFate::Server_RespHeroFateInfo(MSG_RESP_HEROFATE_INFO* message) {
    // The list comes in pages, and the first one starts afresh. Of three pages, page 1 clears and
    // fills, page 2 adds, and page 3 adds and then passes the levels on. Page 1 therefore has to
    // come first, or it would wipe what the others brought.
    if (message->page == 1) {
        m_fates.clear();
        m_rewards.clear();
    }
    for (const SingleHeroFateInfo& fate : message->fates())
        if (_keep(fate)) addAvatar(m_avatars, fate.hero);
    for (const auto& [map, reward] : message->rewards()) m_rewards[map] = reward;
    // Levels reach the heroes only after the last page, when m_fates is complete.
    if (message->page != message->pages) return;
    for (const auto& [mark, fate] : m_fates) _apply(mark);
}

void Player_HeroFate::Server_RespHeroFateUpgrade(MSG_RESP_HEROFATE_UPGRADE* message) {
    // The new level isn't stored in this method: m_fates changes through _keep, in the info and
    // update answers. The screens are refreshed after a failure too.
    if (!message->result) {
        my<Player_HeroPosts>()->Server_RespHeroFateUpgrade(message);
        addAvatar(m_avatars, message->hero);
    }
    if (auto* page = HeroMainFateSubFrame::m_pThis.Shown()) page->Refresh(true);
    if (auto* window = HeroNewFateUpgradeFrame::m_pThis.Shown()) window->Refresh();
}

void Player_HeroFate::Server_RespHeroFateUpdate(MSG_RESP_HEROFATE_UPDATE* message) {
    enum { Fate, Reward };
    if (message->kind == Reward) m_rewards[message->rewardMap] = message->reward;
    if (message->kind != Fate || !_keep(message->fate)) return;
    // GetHeroInfo can't return null here, because _keep has just found the same hero.
    _apply(StaticDB::GetHeroInfo(message->fate.hero)->Mark);
    StepManager::m_pThis->checkStep(true);
}

void Player_HeroFate::Server_RespHeroFateMapReward(MSG_RESP_HEROFATE_MAP_REWARD* message) {
    constexpr int NoRoom = 3;
    // Comes before the check of the result, so that after a failure the player can ask again at
    // once.
    m_rewardAwaited = 0;
    ToastFor(message->result, {{NoRoom, Phrase::BagFull}});
    if (message->result) return;
    const int count = std::max<int>(message->count, 1);  // some servers name the item alone
    GetRewardFrame::m_pThis->ShowRewards({{GoodsKind::Item, message->item, count}}, GetRewardFrame::Source_HeroFate);
    NC::Notify(HeroAnswered);
}

// ---- fates

const SingleHeroFateInfo* Player_HeroFate::GetSingleHeroFateInfo(u16 mark) const { return Find(m_fates, mark); }

u8 Player_HeroFate::GetHeroFateLv(u16 mark) const {
    const SingleHeroFateInfo* fate = GetSingleHeroFateInfo(mark);
    return fate ? fate->level : 0;
}

bool Player_HeroFate::IsGuideFinish() const {
    return std::ranges::any_of(m_fates, [](const auto& entry) { return entry.second.level > 0; });
}

u16 Player_HeroFate::GetCanActiveHeroFate() const {
    // The map is sorted by mark, so of several waiting fates the one with the lowest mark is
    // found.
    const auto waits = std::ranges::find_if(m_fates, [](const auto& entry) { return !entry.second.level; });
    return waits == m_fates.end() ? 0 : waits->first;
}

u8 Player_HeroFate::GetNeedActiveMap() const {
    // If no fate waits, the mark is 0, the lookup finds nothing and the result is 0 as well.
    const SingleHeroFateInfo* fate = GetSingleHeroFateInfo(GetCanActiveHeroFate());
    return fate ? fate->map : 0;
}

u16 Player_HeroFate::GetCanUpgradeHeroFate() const {
    constexpr u16 None = 1;
    const auto ready =
        std::ranges::find_if(m_fates, [this](const auto& entry) { return IsHeroFateCanUpgrade(entry.first); });
    return ready == m_fates.end() ? None : ready->first;
}

bool Player_HeroFate::IsHeroFateOpen(u16 mark) {
    const T_HeroFateInfo* fate = StaticDB::GetHeroFateInfo(mark);
    return fate && StaticDB::IsHeroFateMapOpen(fate->Map);
}

// Other forms of the hero are paid as cards: the hero's own cards, or those that stand for any hero.
static int countCards(const T_HeroFateInfo& fate) {
    constexpr i32 HeroCard = 4;
    const auto [item, perHero] = fate.ItemNeed;
    // Whole cards only: 7 items at 3 per card make 2. A perHero of 0 means that the items don't
    // count, and the check also prevents a division by zero.
    int cards = perHero ? CItemMgr::m_pThis->GetItemNumByID(item) / perHero : 0;
    for (const auto& [id, card] : StaticDB::GetItemDBInfos()) {
        const T_HeroInfo* hero = card.kind == HeroCard ? CItemMgr::GetItemMatchHeroDBInfo(id) : nullptr;
        // The first card found for this mark ends the search, so just one kind of card is added to
        // those from the items.
        if (hero && hero->Mark == fate.HeroMark) return cards + CItemMgr::m_pThis->GetItemNumByID(u16(id));
    }
    return cards;
}

bool Player_HeroFate::IsHeroFateCanUpgrade(u16 mark) const {
    const SingleHeroFateInfo* own = GetSingleHeroFateInfo(mark);
    const T_HeroFateInfo* fate = StaticDB::GetHeroFateInfo(mark);
    // A fate at level 0 has yet to be activated, which isn't an upgrade.
    if (!own || !fate || !own->level) return false;
    const T_HeroFateLvInfo* level = StaticDB::GetHeroFateLvInfoByType(fate->Type, own->level);
    // The row of the current level holds the price of the next step, and a row without Fate offers
    // none. The points are those of the whole map: if the row asks for 500 and the map's heroes
    // have 300 and 150, the answer is false.
    if (!level || !level->Fate || GetMapTotleHeroFate(fate->Map) < level->Fate) return false;
    const auto isCovered = [](const TypeResInfoBig& cost) { return GetHeld(cost) >= cost.amount; };
    // The cards come last, and only if the row asks for them, because countCards walks through the
    // item table.
    return std::ranges::all_of(level->costs, isCovered) && (!level->HeroNO || countCards(*fate) >= level->HeroNO);
}

// ---- maps

int Player_HeroFate::GetMapTotleHeroFate(u8 map) const {
    int sum = 0;
    for (const auto& [mark, fate] : m_fates) sum += fate.map == map ? fate.fate : 0;
    return sum;
}

int Player_HeroFate::GetMapHeroNum(u8 map) const {
    return int(std::ranges::count_if(m_fates, [map](const auto& entry) { return entry.second.map == map; }));
}

int Player_HeroFate::GetFateMapReward(u8 map) const {
    const int* reward = Find(m_rewards, map);
    return reward ? *reward : -1;
}

int Player_HeroFate::GetReachedChapters(u8 map) const {
    const T_HeroFateMapInfo* info = StaticDB::GetHeroFateMapInfo(map);
    const int heroes = GetMapHeroNum(map);
    // Chapters that need 2, 4 and 6 heroes give 2 when the map has 5.
    return info ? int(std::ranges::count_if(info->chapters,
                                            [&](const auto& chapter) { return chapter.needed <= heroes; }))
                : 0;
}

// Claimed chapters count from 0, reached ones are a number, hence the + 1. With 2 reached, a last
// claim of 0 gives 1 < 2, so a reward is open; a last claim of 1 gives 2 < 2, so none is. With
// nothing claimed or reached, 0 < 0 is false.
bool Player_HeroFate::HasFateMapReward(u8 map) const { return GetFateMapReward(map) + 1 < GetReachedChapters(map); }

void Player_HeroFate::MyRequestHeroFateMapReward(u8 map) {
    constexpr i64 Patience = 3;  // seconds
    if (TimeLeft(m_rewardAwaited)) return;
    // Set before the request goes out. The answer resets it; if none comes, the wait runs out
    // after three seconds.
    m_rewardAwaited = ServerNow() + Patience;
    RequestHeroFateMapReward(map);
}

// ---- what levels give

bool Player_HeroFate::GetHeroFateAttr(u32* values, u16 mark, u8 level) {
    constexpr int Places = 8;
    // The caller's array must have room for eight values. They are zeroed before the first return,
    // so even a false result leaves them defined.
    std::fill_n(values, Places, 0);
    // Level 0 of a given mark is valid and gives zeros with true; only a missing mark gives false.
    if (!mark || !level) return mark;
    const auto* levels = StaticDB::GetHeroFateLvVec(mark);
    if (!levels) return false;
    // Adds up the rows up to the level. If level 1 gives 10 of type 1, level 2 gives 5 of type 3
    // and level 3 gives 20 of type 1, then level 3 yields values[0] = 30 and values[2] = 5. Types
    // outside 1 to 8 are skipped, since they would land outside the array.
    for (const T_HeroFateLvInfo& one : *levels)
        if (one.Lv <= level && one.Type >= 1 && one.Type <= Places) values[one.Type - 1] += u32(one.Data);
    return true;
}

int Player_HeroFate::GetMaxLv(u16 mark) {
    constexpr int Unlisted = 40;
    const auto* levels = StaticDB::GetHeroFateLvVec(mark);
    return levels ? int(levels->size()) : Unlisted;
}

int Player_HeroFate::GetHeroFateBattlePower(u16 mark, u8 level) {
    const auto* levels = StaticDB::GetHeroFateLvVec(mark);
    const T_HeroFateLvInfo* row = levels ? Nth(*levels, level) : nullptr;
    return row ? row->GS : 0;
}

int Player_HeroFate::GetAttTextID(int kind) {
    constexpr int Texts[] = {1001, 1007, 34574, 34573, 34571, 34570, 34572, 123016};
    // Kinds count from 1, so kind 3 reads Texts[2], 34574. Other kinds give 0.
    return kind >= 1 && kind <= int(std::size(Texts)) ? Texts[kind - 1] : 0;
}

i64 Player_HeroFate::GetHeld(const TypeResInfoBig& cost) {
    // Kinds beyond items count as not held, so IsHeroFateCanUpgrade refuses a positive cost of
    // such a kind.
    if (cost.kind > OldGoodsKind_Item) return 0;
    if (cost.kind == OldGoodsKind_Item) return CItemMgr::m_pThis->GetItemNumByID(cost.id);
    return GetResNumByResType(Player_Res::ConvertResourcesItem2PlayerResType(cost.kind), false);
}

// ---- calls to screens

void Player_HeroFate::_openMap(int map) const {
    if (!map && !m_fates.empty()) map = m_fates.begin()->second.map;
    // The map is still 0 here only if the player has no fates at all; then the entrance opens
    // instead.
    if (map) return HeroNewFateHeroesFrame::m_pThis->Show(u8(map), nullptr);
    HeroEntranceFrame::m_pThis->Show(Entrance_Fate, Train_Heroes);
}

void Player_HeroFate::GotoHeroFate(u16 mark) const {
    if (Player_Power::m_pThis->CheckFeatureOpen(Feature_Fates))
        _openMap(IsHeroFateOpen(mark) ? StaticDB::GetHeroFateInfo(mark)->Map : 0);
}

void Player_HeroFate::GotoHeroFateUpgrade(u16 mark) const {
    // Takes the map from the player's own fate, whereas GotoHeroFate takes it from the table. A
    // hero without a fate, or whose map is closed, leads to map 0.
    const SingleHeroFateInfo* own = IsHeroFateOpen(mark) ? GetSingleHeroFateInfo(mark) : nullptr;
    if (Player_Power::m_pThis->CheckFeatureOpen(Feature_Fates)) _openMap(own ? own->map : 0);
}
