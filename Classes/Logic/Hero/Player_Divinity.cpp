/*
 * Keeps the divinity of each hero by hero id and turns it into bonuses. Server answers go through
 * `_setDivinityInfo`, which stores the record and binds it to the hero if that hero is known. Bind
 * copies two sums to the hero, while GetHeroDivinityProperty computes the sums again to list other
 * effects as rows for display.
 */
#include "Classes/Logic/Hero/Player_Divinity.h"

#include "Classes/DBC/Table.h"
#include "Classes/Logic/Game/CmdMgr.h"
#include "Classes/Logic/Hero/Hero.h"
#include "Classes/Logic/Hero/HeroEvents.h"
#include "Classes/Logic/Player/PlayerBase.h"
#include "Classes/Logic/Player/Player_Res.h"
#include "Classes/Logic/Player/Player_Wealth.h"
#include "Classes/Logic/Tools/Saturate.h"
#include "Classes/Logic/Tools/Tool_Edition.h"
#include "Classes/Net/NetCenter/DivinityHandler.h"
#include "Classes/UI/Common/Cells/D_HeroPropertyListBox.h"

const MsgHeroDivinityInfo* Player_Divinity::GetHeroDivinityInfo(int hero) const { return Find(m_heroes, hero); }

// ---- bonuses of divinity

Player_Divinity::Sums Player_Divinity::_sum(const MsgHeroDivinityInfo& info) {
    Sums sums{};
    // Only the slots count; a tier's `cast` effect adds nothing until it is in a slot. Ids without
    // a row, and effect numbers outside the array, are skipped.
    for (const MsgHeroDivinityInfo::Tier& tier : info.tiers)
        for (const MsgHeroDivinityInfo::Effect& slot : tier.slots)
            if (const T_DivinityEffectInfo* effect = StaticDB::GetDivinityEffectInfo(slot.id);
                effect && u32(effect->EffectID) < sums.size())
                AddTo(sums[effect->EffectID], slot.value);
    // The level's own bonuses go into the same sums, so a slot effect and a level bonus of one
    // kind add up.
    if (const T_DivinityLevelInfo* level = StaticDB::GetDivinityLevelInfo(info.level)) {
        AddTo(sums[Divinity_God], level->GodDamage);
        AddTo(sums[Divinity_Demon], level->DemonDamage);
        AddTo(sums[Divinity_GodPercent], level->GodDamagePercentage);
        AddTo(sums[Divinity_DemonPercent], level->DemonDamagePercentage);
        AddTo(sums[Divinity_Protection], level->DivinityProtection);
    }
    return sums;
}

void Player_Divinity::Bind(Hero* hero) const {
    const MsgHeroDivinityInfo* info = GetHeroDivinityInfo(hero->id);
    const T_DivinityLevelInfo* level = info ? StaticDB::GetDivinityLevelInfo(info->level) : nullptr;
    // Without a record or a level row the hero is left as it was.
    if (!level) return;
    const Sums sums = _sum(*info);
    hero->divinity = level;
    hero->divinityValues = {sums[Divinity_God], sums[Divinity_Demon]};
}

void Player_Divinity::GetHeroDivinityProperty(const Hero* hero, std::vector<T_HeroProperty>& rows) const {
    // `hero->divinity` is set by Bind, so a hero that was never bound gets no rows even if a
    // record is stored.
    const MsgHeroDivinityInfo* info = hero->divinity ? GetHeroDivinityInfo(hero->id) : nullptr;
    if (!info) return;
    const Sums sums = _sum(*info);
    // Rows follow this order, and sums of zero are left out. Effect 3, for example, appears under
    // attribute 79.
    for (i32 effect : {3, 4, 5, 6, 7, 8, 11})
        if (sums[effect])
            rows.push_back({.attr = Hero_Attr(AttributeOf(effect)),
                            .value = T_HeroProperty::None,
                            .next = sums[effect],
                            .prefix = "+",
                            .suffix = UnitOf(effect)});
}

// ---- answers

void Player_Divinity::_setDivinityInfo(const MsgHeroDivinityInfo& info) {
    // Stored before the hero is looked up, so a record that arrives ahead of its hero is kept for
    // a later Bind.
    m_heroes[info.hero] = info;
    if (Hero* hero = GetMainPlayer()->GetHeroById(info.hero)) Bind(hero);
}

void Player_Divinity::Server_RespDivinityInfo(MSG_RESP_DIVINITY_INFO* message) {
    constexpr int Spark = 63;  // its number among rewards
    // The amount counts only if the message says it has one and the reward number translates to a
    // resource type.
    if (const u16 type = RewardTypeChangeResType(Spark); type && message->hasAmount == 1)
        my<Player_Wealth>()->SetOtherResNum(type, message->amount);
    for (const MsgHeroDivinityInfo& info : message->heroes()) _setDivinityInfo(info);
}

void Player_Divinity::Server_RespDivinityOperate(MSG_RESP_DIVINITY_OPERATE* message) {
    constexpr int NewTier = 36632, Risen = 34331;
    // A nonzero result changes no data; screens only learn that an answer came.
    if (message->result) return NC::Notify(HeroAnswered);
    _setDivinityInfo(message->info);
    if (message->operation == DivinityOperation_Level) {
        const T_DivinityLevelInfo* level = StaticDB::GetDivinityLevelInfo(message->info.level);
        if (!level) return;
        // The row's Level decides, not its id: Level 1 shows the text for a new tier, Level 2 the
        // one for a rise.
        ShowMsg(level->Level == 1 ? NewTier : Risen);
    }
    NC::Notify(DivinityAnswered, message);
}
