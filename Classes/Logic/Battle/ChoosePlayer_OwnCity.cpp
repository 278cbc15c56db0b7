// A copy of the player's own city on the opposing side, for battles in which monsters attack it.
#include <ranges>

#include "Classes/DBC/StaticDB_Nobility.h"
#include "Classes/Logic/Battle/ChoosePlayer.h"
#include "Classes/Logic/Battle/OpposingSide.h"
#include "Classes/Logic/Battle/SceneBattleInterface.h"
#include "Classes/Logic/City/GameAIManager.h"
#include "Classes/Logic/Game/GameLogic.h"
#include "Classes/Logic/Hero/Hero.h"
#include "Classes/Logic/Player/Player.h"
#include "Classes/Net/NetCenter/BuildingHandler.h"
#include "Classes/UI/Battle/InterludeFrame.h"
#include "battle/BindHeroMessages.h"

void ChoosePlayer::_copyHeroes(PlayerBase& city) {
    // Two passes are needed: a host may come before his guests in the list, so the guests can only
    // be looked up once all heroes are copied.
    for (const auto& [id, hero] : city.GetHeroList()) EnlistCopy(this, hero);
    for (const auto& [id, hero] : GetHeroList()) {
        // Replaces each guest by this city's hero with the same id. For one who has no copy the
        // result is null, and the line below removes him.
        for (Hero*& guest : hero->stationed) guest = GetHeroById(guest->id);
        std::erase(hero->stationed, nullptr);
    }
}

void ChoosePlayer::_copyBuildings(PlayerBase& city) {
    // Copies only the part of the player that holds the building skins. They are the user's own
    // even if another city is given.
    static_cast<PlayerBase_BuildSkin&>(*this) = *my<Player>();
    for (const auto& [id, original] : city.GetBuildingList()) {
        if (!original->node) continue;  // the building still waits for a place
        const BuildInfoEntry entry{i32(original->spareTime), i32(original->stored),  original->x, original->y, u16(id),
                                   u8(original->baseId),     i8(original->level - 1)};
        // Buildings keep their ids, because heroes on towers refer to them by number.
        Building* building = PlaceBuilding(this, entry.baseId, id, original->level, entry.x, entry.y, original->stored);
        if (!building) continue;
        building->idle = original->idle;
        building->spareTime = original->spareTime;
        building->SetBuildSkinLvlInfo(original->skin);
        // Looks up the defender by id among the copied heroes, which is why they must be there
        // first.
        _defend(entry, building);
    }
}

void ChoosePlayer::_copySoldiers(Player& user) {
    for (const auto& [barracks, soldiers] : user.GetCompleteSoldiers()) {
        GetCompleteSoldiers()[barracks] = soldiers;
        for (auto [kind, count] : soldiers) {
            // The level is set before the soldiers of that kind are placed.
            SetSoldierLevel(kind, user.GetSoldierLevel(kind));
            StationSoldiers(this, barracks, kind, count, true);
        }
    }
}

// Sends heroes on towers as a message, because the battle reads that, too. The damage done to a copy of the city is
// ranked, so there everybody has as many of them at most.
void ChoosePlayer::_copyBindings(PlayerBase& city) {
    std::map<int, MSG_RESP_BUILDINGBINDHERO::Binding> towers;
    for (const auto& [id, hero] : city.GetHeroList()) {
        if (!hero->GetHeroTowerID()) continue;
        auto& tower = towers[hero->GetHeroTowerID()];
        // Heroes beyond the room of the message are left out.
        if (tower.count < tower.heroes.size()) tower.heroes[tower.count++] = u8(id);
    }
    constexpr size_t MostOfCopy = 10;
    const size_t most = &city == my<Player>() ? towers.size() : MostOfCopy;
    // The map is sorted by building id, so a copy keeps the ten occupied towers with the lowest
    // ids.
    for (auto& [id, tower] : std::views::take(towers, most)) {
        tower.building = u16(id);
        MSG_RESP_BUILDINGBINDHERO message{};
        message.head = {message.kLength, 1336};
        message.owner = city.GetUserId();
        message.count = 1;
        // Each tower gets a message of its own with a single binding, which starts at byte 24.
        std::memcpy(message.bytes + 24, &tower, sizeof tower);
        // The handler passes bindings to the battle only if m_isAttacked is set, and skips towers
        // or heroes that don't exist yet.
        Server_RespBuildingBindHero(&message);
    }
}

void ChoosePlayer::_copyProfile(Player& user) {
    SetUserId(user.GetUserId());
    SetName(user.GetName());
    SetCredit(user.GetCredit());
    SetMoney(user.GetMoney());
    SetHonorPoint(user.GetHonorPoint());
    SetCrystal(user.GetCrystal());
    SetExp(user.GetExp());
    SetLevel(user.GetLevel());
    SetBattlePower(user.GetBattlePower());
    SetNobilityLvId(user.GetNobilityLvId());
}

void ChoosePlayer::CreateDefensiveBattle(E_Game_State state) { CreateDefensiveBattle(state, *my<Player>()); }

void ChoosePlayer::CreateDefensiveBattle(E_Game_State state, PlayerBase& city) {
    Player& user = *my<Player>();
    const bool isCopy = &city != &user;
    SceneBattleInterface* battles = SceneBattleInterface::Instance();
    LeaveOpponent(this);
    SetSceneSkinId(user.GetSceneSkinId());
    // Set after the old opponent has been left and before the bindings are copied, which depend on
    // it.
    m_isAttacked = true;
    battles->ReSetTeamId(user.GetUserId());
    _copyProfile(user);
    _copyHeroes(city);
    _copyBuildings(city);
    if (!isCopy) _copySoldiers(user);
    _copyBindings(city);

    if (!InterludeFrame::m_pThis->CheckIsBack()) InterludeFrame::m_pThis->PlayEnd(0.3f);
    std::vector<Hero*> posted;
    // Only heroes with a site count as protectors; the others are copied but not listed here.
    for (const auto& [id, hero] : GetHeroList())
        if (hero->GetHeroSiteID()) posted.push_back(hero);
    battles->PushProtector(Camp_Defender, user.GetUserId(), posted);
    // The kind of bonus depends on the battle: 5 for a copy, 1 for State_DefensiveBattle and 2 for
    // other battles in the own city.
    const auto help = E_Nobility_LvPerType(isCopy ? 5 : state == State_DefensiveBattle ? 1 : 2);
    const int percent = StaticDB::GetNobilityLvPer(user.GetNobilityLvId(), help);
    // In the own city the bonus lowers the damage taken; for a copy it raises the heroes' attack
    // instead.
    if (!isCopy) SoftenBlows(percent);
    if (isCopy && percent > 0)
        for (const CBaseObject* hero : SceneBattleProcessor::Instance()->region.GetHeroList())
            Strengthen(hero, Set_Attack, true, 10000 + 100 * percent);
    battles->SetDefenderBattlePower(isCopy ? 0 : GetBattlePower(), 0);
    GameLogic::m_pThis->SetGameState(state);
    GameAIManager::Instance()->setCurrHome(this);
}
