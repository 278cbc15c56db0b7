#include "Classes/Logic/Player/RewardName.h"

#include "Classes/DBC/GetTextInfo.h"
#include "Classes/DBC/StaticDB_Hero.h"
#include "Classes/DBC/StaticDB_Item.h"
#include "Classes/DBC/StaticDB_PandoraDice.h"
#include "Classes/DBC/StaticDB_Resource.h"
#include "Classes/Logic/Player/Player_Res.h"

const char* GetRewardName(const TypeResInfoBig& reward) {
    enum { Item = 5, HeroSoul = 11, Hero, Pet, FateDie = 36 };
    const auto name = [](const auto* row, auto id) { return GetTextInfo(row ? row->*id : 0); };
    switch (reward.kind) {
        case Item:
            return name(StaticDB::GetItemDBInfo(reward.id), &T_ItemInfo::NameId);
        case HeroSoul:
        case Hero:
        case Pet:
            return name(StaticDB::GetHeroInfo(reward.id), &T_HeroInfo::NameID);
        case FateDie:
            return name(StaticDB::GetPandoraDice(reward.id), &T_PandoraDice::NameId);
        default:
            return name(StaticDB::GetPlayerResInfo(RewardTypeChangeResType(reward.kind)), &PlayerResInfo::NameID);
    }
}
