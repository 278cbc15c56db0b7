#include "sample/server/RoomFighters.h"

#include "sample/server/Heroes.h"
#include "sample/server/Opponents.h"
#include "sample/server/Referee.h"
#include "sample/server/SoulArms.h"

using sample::Message;

u32 sample::skillExpOfPet(const Json::Value& player, int pet) {
    return player["pets"][std::to_string(pet)]["skillExp"].asUInt();
}

static std::string petRecord(const Json::Value& player, const Message& record, u16 hero) {
    if (!record.get<u16>(26)) return {};
    Message pet(std::string(48, '\0'));
    pet.set<u32>(0, sample::skillExpOfPet(player, record.get<u16>(26)));
    pet.bytes().replace(24, 16, record.bytes(), 76, 16);
    pet.set<u16>(4, record.get<u16>(26)).set<u16>(6, record.get<u8>(25)).set<u16>(8, hero);
    pet.set<u16>(12, record.get<u16>(28)).set<u8>(14, record.get<u8>(19)).set<u64>(16, record.get<u64>(40));
    return pet.bytes();
}

static std::string armsRecord(const Json::Value& player, const Json::Value& hero, u16 id) {
    const std::string arms = sample::armsInBattle(player, hero, id);
    if (arms.empty()) return {};
    Message record(std::string(40, '\0'));
    record.bytes().replace(0, arms.size(), arms);
    return record.set<u16>(22, id).bytes();
}

sample::RoomFighter sample::roomFighter(i64 user, const Json::Value& player, const Json::Value& hero, u16 id, i32 x,
                                        i32 y) {
    const Message record(battleHero(player, hero, 0));
    Message info(std::string(48, '\0')), skins(std::string(40, '\0'));
    info.set<i64>(0, user).set<u16>(8, id).set<u16>(12, record.get<u16>(6)).set<u16>(14, record.get<u8>(20));
    info.set<u32>(16, hero["skillExp"].asUInt()).set<u16>(20, record.get<u16>(8)).set<u8>(22, record.get<u8>(23));
    info.set<u8>(23, record.get<u8>(18)).set<u64>(24, record.get<u64>(32)).set<u8>(33, record.get<u8>(16));
    info.set<u8>(34, record.get<u8>(22)).set<i32>(36, x).set<i32>(40, y).set<u16>(44, record.get<u16>(10));
    skins.set<i64>(0, user).set<u16>(8, id);
    for (size_t i = 0; i < 7; ++i) skins.set<u32>(12 + 4 * i, record.get<u32>(48 + 4 * i));
    return {info.bytes(), petRecord(player, record, id), armsRecord(player, hero, id), skins.bytes()};
}

const Json::Value& sample::heroIn(const Json::Value& player, int id) {
    const Json::Value* hero = heroOf(player, id);
    return hero ? *hero : Json::Value::nullSingleton();
}

std::vector<int> sample::strongest(const Json::Value& player, size_t most) {
    std::vector<std::pair<int, int>> heroes;
    for (const Json::Value& hero : player["heroes"]) heroes.emplace_back(-levelOfHero(hero), hero["id"].asInt());
    std::ranges::sort(heroes);
    heroes.resize(std::min(heroes.size(), most));
    std::vector<int> ids;
    for (const auto& [level, id] : heroes) ids.push_back(id);
    return ids;
}
