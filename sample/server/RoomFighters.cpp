/*
 * Translates heroes from a player's record into the entries that room battles send, and picks
 * heroes from such a record. roomFighter builds one battle record and copies its values into the
 * separate entries for hero, skins, pet and arms. The id that the caller chose goes into each of
 * them and ties them together.
 */
#include "sample/server/RoomFighters.h"

#include "sample/server/Heroes.h"
#include "sample/server/Opponents.h"
#include "sample/server/Referee.h"
#include "sample/server/SoulArms.h"

// A pet that the record doesn't have reads as 0.
u32 sample::skillExpOfPet(const Json::Value& player, int pet) {
    return player["pets"][std::to_string(pet)]["skillExp"].asUInt();
}

// Takes the number in the room, not the hero's number in his player's record.
static std::optional<RoomPlayerArms> armsEntry(const Json::Value& player, const Json::Value& hero, u16 id) {
    const auto arms = sample::armsInBattle(player, hero, id);
    if (!arms) return {};
    return RoomPlayerArms{.arms = *arms, .hero = id};
}

sample::RoomFighter sample::roomFighter(i64 user, const Json::Value& player, const Json::Value& hero, u16 id, i32 x,
                                        i32 y) {
    const MSG_BATTLE_HERO_INFO record = heroEntry(battleHero(player, hero, 0, Told_LevelsAndArms));
    RoomFighter fighter{.hero = {.user = user,
                                 .id = id,
                                 .baseId = record.baseId,
                                 .level = record.level,
                                 .skillExp = hero["skillExp"].asUInt(),
                                 .talent = record.talent,
                                 .runeCount = record.inscriptionLevel,
                                 .campStarLevel = record.campStarLevel,
                                 .runes = record.runes,
                                 .fateLevel = record.fateLevel,
                                 .protectorLevel = record.protectorLevel,
                                 .x = x,
                                 .y = y,
                                 .topLevel = record.topLevel},
                        .skins = {.user = user, .hero = id, .add = record.skin},
                        .arms = armsEntry(player, hero, id)};
    // A pet number of 0 means no pet, and the optional entry stays empty.
    if (record.pet)
        fighter.pet = {.skillExp = skillExpOfPet(player, record.pet),
                       .baseId = record.pet,
                       .level = record.petLevel,
                       .hero = id,
                       .talent = record.petTalent,
                       .grade = record.superPetGrade,
                       .attributes = record.superPetAttributes,
                       .add = record.petAdd};
    return fighter;
}

// Refers into the player's record, so the result must not outlive it.
const Json::Value& sample::heroIn(const Json::Value& player, int id) {
    const Json::Value* hero = heroOf(player, id);
    return hero ? *hero : Json::Value::nullSingleton();
}

std::vector<int> sample::strongest(const Json::Value& player, size_t most) {
    std::vector<std::pair<int, int>> heroes;
    // Negative levels put the highest first in an ascending sort, and equal levels go by the
    // smaller id. Heroes 1, 5 and 2 of levels 30, 45 and 45 come out as 2, 5, 1.
    for (const Json::Value& hero : player["heroes"]) heroes.emplace_back(-levelOfHero(hero), hero["id"].asInt());
    std::ranges::sort(heroes);
    // A player with fewer heroes gives all that he has.
    heroes.resize(std::min(heroes.size(), most));
    std::vector<int> ids;
    for (const auto& [level, id] : heroes) ids.push_back(id);
    return ids;
}
