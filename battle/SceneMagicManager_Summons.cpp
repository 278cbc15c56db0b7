// Summoned heroes, and objects that revive.
#include "battle/BattleShow.h"
#include "battle/IBaseProcessor.h"
#include "battle/Kq_Scene_Addtional.h"

// Brings extra heroes into the battle, takes them out again and revives the dead. For each summons
// of a skill, summon() finds a summoner and a model to copy, lets the processor create the hero
// and passes him to finishSummon(), which enters him in m_summoned for the limit and, if his time
// is limited, in m_summons. From there he leaves when his time is up or, for some, when his
// summoner dies. Objects waiting for a revival stand in m_revivals in order of death, and
// updateRevivals() takes them from its front.
enum E_SummonType : u8 {
    Summon_Hero = 0,     // a hero by his id; also used for types that aren't listed here
    Summon_Self = 1,     // a copy of the summoner
    Summon_Mirror = 2,   // a copy of some enemy
    Summon_Captive = 3,  // a copy of a dead enemy who was marked
    Summon_Unlisted = 9,
};

// ---- summons

void SceneMagicManager::CastSummon(T_LastSpell& spell) {
    for (u16 id : spell.skill->Summons) {
        const T_SummonInfo* info = id ? StaticDB::GetSummonInfo(id) : nullptr;
        // From the second cast of the same spell on, only summons marked with Heartbeat come
        // again.
        if (info && (spell.castCount < 2 || info->Heartbeat)) summon(spell, *info);
    }
}

// Summoned heroes may summon others at once, so there is a limit.
bool SceneMagicManager::mayComeOneMore() {
    constexpr size_t Most = 100;
    // The dead are dropped first, so each makes room for a new hero.
    std::erase_if(m_summoned, [this](u16 id) {
        const CBaseObject* hero = m_region->GetBaseObject(id);
        return !hero || hero->GetIsDead();
    });
    // m_summoning counts heroes who are still being created and aren't in the list yet. With 97 in
    // the list and 3 under way the next is refused; without the counter, nested summons would slip
    // past the limit.
    return m_summoned.size() + m_summoning < Most;
}

CBaseSoldier* SceneMagicManager::summonerOf(CBaseObject* caster) {
    // A building acts for a hero of its camp, whose id it keeps in stock.
    if (caster->IsBuilding()) return m_region->GetBaseHero(u16(caster->stock), caster->camp);
    auto* hero = static_cast<CBaseSoldier*>(caster);
    // A summoned hero can't summon once his master is gone or dead.
    if (hero->IsSummon() && (!hero->link || hero->link->GetIsDead())) return nullptr;
    return hero;
}

// Pets and summoned heroes summon for their master.
static CBaseSoldier* leaderOf(CBaseSoldier* summoner) {
    const bool isFollower = summoner->type == Object_Pet || summoner->IsSummon();
    // Follows one link only. A follower without a master leads himself.
    return isFollower && summoner->link ? static_cast<CBaseSoldier*>(summoner->link) : summoner;
}

// The hero whom the summoned hero copies; null if there is none.
CBaseSoldier* SceneMagicManager::modelOf(const T_LastSpell& spell, const T_SummonInfo& info, CBaseSoldier* summoner) {
    const ObjectList& enemies = m_policy->GetHeroList(getEnemyCamp(spell.caster->camp));
    const auto isOrdinary = [](const CBaseObject* hero) {
        // Heroes whose own skill makes copies are left out, so a copy can't start copying in turn.
        return hero->bossClass != 1 && !IsSpecialSummon(static_cast<const CBaseSoldier*>(hero)->skill, 1);
    };
    if (info.SummonType == Summon_Captive) {
        for (CBaseObject* hero : enemies) {
            // For this type HeroID is the number of the mark and not a hero.
            if (!hero->GetIsDead() || !isOrdinary(hero) || hero->spell.marker != info.HeroID) continue;
            // Clearing the mark means that the same dead enemy serves as a model only once.
            hero->spell.SetMarkerFlag(0);
            return static_cast<CBaseSoldier*>(hero);
        }
        return nullptr;
    }
    // For the other types the summoner himself supplies whatever the summon info leaves at 0.
    if (info.SummonType != Summon_Mirror) return summoner;

    const Kq_Point_ centre = m_region->stage.GetNodeCenterCell(summoner);
    // Drawn from all enemies, not just the suitable ones. With 5 enemies of whom 2 are suitable, 0
    // gives the first of them and 1 to 4 the second.
    int left = m_region->stage.randGet(int(enemies.size()));
    CBaseObject* model = nullptr;  // the last possible one if there are fewer than `left`
    for (CBaseObject* hero : enemies) {
        // An enemy with the summoner's own mark is no use as a mirror image.
        if (!isOrdinary(hero) || hero->heroMark == summoner->heroMark) continue;
        if (spell.skill->Race && !(spell.skill->Race & raceBit(hero))) continue;
        if (!AoeCastRange(spell, spell.caster, hero, centre)) continue;
        model = hero;
        if (left-- == 0) break;
    }
    return static_cast<CBaseSoldier*>(model);
}

Kq_Point_ SceneMagicManager::summonPlace(const T_SummonInfo& info, CBaseSoldier* summoner) {
    const SceneStage& stage = m_region->stage;
    const CBaseAreaInfo* area = stage.GetAreaInfo();
    const auto [xPercent, yPercent] = info.Pos;
    // With both percentages at 0, or without an area, the hero appears where the leader stands.
    if (!area || (!xPercent && !yPercent)) return leaderOf(summoner)->getPosition();
    // Taking one off the width keeps 100 percent on the last column: with a width of 21, 50 gives
    // column 10 and 100 gives column 20.
    const int x = std::min<int>(xPercent, 100) * (area->width - 1) / 100;
    const int y = std::min<int>(yPercent, 100) * (area->height - 1) / 100;
    // If the cell is taken the hero appears beside his summoner, except for the unlisted type,
    // which gets its cell regardless.
    return info.SummonType == Summon_Unlisted || m_processor->HasFreeCell(x, y) ? stage.GetMapPositionByCell(x, y, true)
                                                                                : summoner->getPosition();
}

void SceneMagicManager::summon(T_LastSpell& spell, const T_SummonInfo& info) {
    CBaseSoldier* summoner = mayComeOneMore() ? summonerOf(spell.caster) : nullptr;
    // modelOf() may clear a mark, so the limit and the summoner are checked first and a refused
    // summon costs nothing.
    CBaseSoldier* model = summoner ? modelOf(spell, info, summoner) : nullptr;
    if (!model) return;

    const bool isCopy = info.SummonType >= Summon_Self && info.SummonType <= Summon_Captive;
    Kq_Hero_Data data{};
    // summonAdditions() uses the same id, which is what ties the bonuses to this hero.
    data.id = NoHeroID;
    data.baseId = isCopy ? model->baseId : info.HeroID;
    data.site = info.BindSite ? summoner->GetHeroSiteID() : 0;
    data.level = u8(info.HeroLvl ? info.HeroLvl : model->level);
    data.skillLevel = u8(info.SkillLvl ? info.SkillLvl : model->GetSkillLevel());
    data.talentSkill = info.TalentSkillID ? info.TalentSkillID : model->talentSkill;
    // A talent skill from the info without a talent of its own sets 0, so that the model's talent
    // isn't paired with a foreign skill.
    data.talent = info.TalentID ? info.TalentID : info.TalentSkillID ? 0 : model->talent;
    data.skillMarker = info.NaturalSkillID;

    const Kq_Point_ place = summonPlace(info, summoner);
    Kq_Hero_Position position{};
    position.x = place.x;
    position.y = place.y;
    position.camp = spell.caster->camp;
    position.facing = summoner->facing;
    position.kind = info.SummonType;

    const std::vector<Kq_Scene_Addtional> additions = summonAdditions(spell.caster->camp, info, model);
    // Each is passed as a copy, so the list is unchanged when the same bonuses are removed below.
    // They must be gone after Summon(), or the next summoned hero, who gets the same id, would
    // have them too.
    for (Kq_Scene_Addtional addition : additions) m_processor->SetSceneAddtional(&addition);
    ++m_summoning;
    CBaseSoldier* hero = m_processor->Summon(data, position, leaderOf(summoner), model);
    --m_summoning;
    for (const Kq_Scene_Addtional& addition : additions) m_operation->DelSceneAddtional(&addition);
    if (hero) finishSummon(hero, info, summoner, model);
}

// These bonuses hold for the new hero only, since no other hero has his id.
std::vector<Kq_Scene_Addtional> SceneMagicManager::summonAdditions(u8 camp, const T_SummonInfo& info,
                                                                   const CBaseSoldier* model) {
    std::vector<Kq_Scene_Addtional> additions;
    const auto add = [&](E_AddtionalAttribute attribute, bool isPercentage, i32 value) {
        Kq_Scene_Addtional addition{};
        addition.object = NoHeroID;
        addition.camp = camp;
        addition.attribute = attribute;
        addition.isPercentage = isPercentage;
        addition.value = value;
        additions.push_back(addition);
    };
    if (info.HpPer) {
        // Percentages are passed in hundredths, so 50 becomes 5000. Maximum and current hit points
        // get the same bonus, so the two stay in proportion.
        add(Set_MaxHP, true, info.HpPer * 100);
        add(Set_HP, true, info.HpPer * 100);
    }
    if (info.SummonType == Summon_Unlisted)
        add(Set_Attack, false, i32(i64(model->attack) * (info.AttackPer ? info.AttackPer : 100) / 100));
    else if (info.AttackPer)
        add(Set_Attack, true, info.AttackPer * 100);
    return additions;
}

void SceneMagicManager::finishSummon(CBaseSoldier* hero, const T_SummonInfo& info, const CBaseSoldier* summoner,
                                     const CBaseSoldier* model) {
    if (info.SummonType == Summon_Captive) {
        // The dead model's fighting values replace those that the hero was created with.
        hero->roquet = model->roquet;
        hero->dodge = model->dodge;
        hero->critLevel = model->critLevel;
        hero->tenacityLevel = model->tenacityLevel;
        hero->critDamageLevel = model->critDamageLevel;
        hero->attack = model->attack;
    }
    const T_HeroInfo* other = info.SummonType == Summon_Self ? StaticDB::GetHeroInfo(info.HeroID) : nullptr;
    // A copy of the summoner may take another hero's shape: skill, mark and range come from
    // HeroID, while baseId stays the summoner's.
    if (other) {
        Transformer(hero, info.HeroID);
        hero->heroMark = other->Mark;
        hero->maxRange = u8(other->Range);
        showShape(hero, info.HeroID, true);
    }
    m_summoned.push_back(hero->primaryID);
    if (!info.Revival) hero->spell.ModifyRenasceneTimes_();
    // Without a LastTime the hero isn't entered, so he neither runs out of time nor leaves with
    // his summoner, whatever SummonLife says.
    if (info.LastTime) m_summons[hero->primaryID] = {m_now + info.LastTime, summoner->primaryID, info.SummonLife};
}

// True if the skill, or a skill that it triggers, summons other than by a hero's id.
bool SceneMagicManager::IsSpecialSummon(u16 skillId, int depth) {
    const T_SkillInfo* skill = StaticDB::GetSkillInfo(skillId);
    if (!skill) return false;
    for (u16 id : skill->Summons)
        if (const T_SummonInfo* info = StaticDB::GetSummonInfo(id); info && info->SummonType) return true;
    // The depth ends chains of skills that trigger each other. Started at 1, it follows at most
    // two triggers, which makes three skills in all.
    return depth <= 2 && skill->Trigger && skill->Trigger != skillId && IsSpecialSummon(skill->Trigger, depth + 1);
}

void SceneMagicManager::SummonCaptive(CBaseSoldier* captive, CBaseSoldier* source) {
    captive->SetMaxHP(source->backupHP);
    captive->SetCurrHP(source->backupHP);
    for (const auto& talent : source->secondarySkills) {
        // Removed first, so that a talent which the captive already has takes the source's level.
        captive->DelSecondarySkillID(talent.id);
        captive->SetSecondarySkillID(talent.id, talent.level);
    }
}

// ---- summoned heroes who leave again

void SceneMagicManager::dismiss(u16 id) {
    CBaseObject* hero = m_region->GetBaseObject(id);
    if (!hero) return;
    if (!hero->GetIsDead()) {  // he may also be waiting for his revival
        hero->SetCurrHP(0);
        // Reports the loss directly, without AffectObjectLoss(), so neither a talent on death nor
        // a rebirth is tried here.
        m_processor->FightLossTotal(hero);
        // Otherwise updateRevivals() would bring back a hero who has been dismissed.
        DelRevivalNode(hero);
        show::command(hero, show::Command_None, show::Command_Dead);
    }
    m_policy->deleteINode(hero);
    show::screen()->SetNodePosiont(hero->GetINode(), 0, 0, hero->facing);
}

template <class F>
void SceneMagicManager::dismissIf(F isOver) {
    // The ids are gathered first, because erasing inside the loop would disturb the iteration.
    // Each entry then goes before its hero is dismissed, so a nested call can't pick him again.
    std::vector<u16> over;
    for (const auto& [id, summon] : m_summons)
        if (isOver(summon)) over.push_back(id);
    for (u16 id : over) {
        m_summons.erase(id);
        dismiss(id);
    }
}

void SceneMagicManager::updateSummons() {
    constexpr u32 Never = 30;  // times up to this one stand for none
    dismissIf([this](const TimedSummon& summon) { return summon.end > Never && summon.end < m_now; });
}

void SceneMagicManager::ReclaimSummonHero(CBaseSoldier* dead) {
    // The dead hero's own entry goes first, so his time can't run out later. After that, those who
    // are bound to his life follow him.
    if (dead->IsSummon()) m_summons.erase(dead->primaryID);
    dismissIf([=](const TimedSummon& summon) { return summon.diesWithSummoner && summon.summoner == dead->primaryID; });
}

// ---- heroes who change their shape

static u16 skillOf(const T_HeroInfo* hero, const CBaseSoldier* object) {
    // The new skill is looked up at the object's present skill level; 0 means that there is none.
    const T_SkillInfo* skill = StaticDB::GetSkillInfo(hero->Skill1, object->GetSkillLevel());
    return skill ? skill->Id : 0;
}

bool SceneMagicManager::Transformer(CBaseObject* object, int heroId) {
    const T_HeroInfo* hero = object->IsBuilding() ? nullptr : StaticDB::GetHeroInfo(u16(heroId));
    if (!hero) return false;
    auto* soldier = static_cast<CBaseSoldier*>(object);
    // Only the skill changes here. Mark, range and display are left to the caller.
    soldier->skill = skillOf(hero, soldier);
    return true;
}

bool SceneMagicManager::UnTransformer(CBaseObject* object) {
    // If the original hero can't be found the state stays set, so the object still counts as
    // transformed.
    if (!object->spell.Is(Buff_Transformed) || !Transformer(object, object->baseId)) return false;
    object->spell.UnSetObjectState(Buff_Transformed);
    showShape(object, object->baseId, false);
    return true;
}

// ---- revivals

void SceneMagicManager::PushRevivalNode(CBaseObject* object) {
    object->ForgetTargets();
    // An object is never listed twice. New ones go to the end, which keeps the order that
    // updateRevivals() relies on.
    if (!std::ranges::count(m_revivals, object)) m_revivals.push_back(object);
}

void SceneMagicManager::DelRevivalNode(CBaseObject* object) {
    std::erase(m_revivals, object);
    // Without this the object would go on counting as alive although nothing will revive it.
    object->spell.revivalPercent = 0;
}

void SceneMagicManager::updateRevivals() {
    constexpr u32 Pause = 1500;  // ms after the death
    const auto isWaiting = [this](const CBaseObject* object) { return m_now - object->lastAttackTime < Pause; };
    // Stops at the first object that is still waiting and looks at none behind it, so the list has
    // to be in order of death.
    const auto end = std::ranges::find_if(m_revivals, isWaiting);
    std::vector<CBaseObject*> due;
    // An object whose lastMoveTime is still ahead isn't taken; it stays in the list for a later
    // update.
    std::copy_if(m_revivals.begin(), end, std::back_inserter(due),
                 [this](const CBaseObject* object) { return object->lastMoveTime <= m_now; });

    std::vector<std::pair<CBaseObject*, std::vector<CBaseSoldier::SecondarySkill>>> revived;
    for (CBaseObject* object : due) {
        std::vector<CBaseSoldier::SecondarySkill> talents;
        // Copied beforehand, since reviving an object may change its talents while the loop below
        // still needs them.
        if (!object->IsBuilding()) talents = static_cast<CBaseSoldier*>(object)->secondarySkills;
        if (revive(object)) revived.emplace_back(object, std::move(talents));
    }
    for (CBaseObject* object : due) std::erase(m_revivals, object);
    // A second pass, so that all who are due stand again and have left the list before the first
    // talent is cast.
    for (const auto& [object, talents] : revived) {
        for (const auto& talent : talents)
            if (talent.type == On_Revival)
                CastMagicFromSystem(talent.id, true, object, On_Revival, talent.level, false);
        HeroCastTalent(object, On_Begin);
        SetMagicState(object->camp, On_EnemyEvent + Event_Revival);
    }
}

bool SceneMagicManager::revive(CBaseObject* object) {
    constexpr i8 Unknown = -1;
    constexpr int GodDemonHP = 10;
    object->lastAttackTime = 0;
    if (object->layer != CBaseObject::LeavingLayer) object->lastMoveTime = 0;  // else it tells when to erase the object
    removeAllBuffs(object);
    if (object->targetClass == -Object_Hero) forgetSkills(static_cast<CBaseSoldier*>(object));
    forgetBuffs(object);
    object->spell.SetMarkerFlag(0);
    i32& percent = object->spell.revivalPercent;  // keeps the object from counting as dead until it has hit points
    // Such an object is dropped without a revival, though its buffs are gone, and false keeps its
    // talents from being cast.
    if (object->targetClass == Unknown) {
        percent = 0;
        return false;
    }

    emptyRage(object);
    m_processor->Revival(object);
    // A negative amount heals: 30 percent of 20000 gives 6000 hit points. Only after this may the
    // percentage be cleared, or the object would count as dead in between.
    object->DamageHP(nullptr, -i64(percent) * object->GetMaxHP() / 100, 0, 0, true);
    percent = 0;
    object->SetGodDemonHP(object->GetGodDemonAttr(GodDemonHP));
    showRevival(object);
    const i32 maxHP = object->GetMaxHP();
    // Set only while the talents for being placed run, so they can tell a revival apart; it must
    // be null again afterwards.
    m_revived = object;
    HeroCastTalent(object, On_Placed);
    m_revived = nullptr;
    // Those talents may have changed the maximum, and then the bars shown by showRevival() no
    // longer fit.
    if (object->GetMaxHP() != maxHP)
        show::screen()->InitHp_Dander(object->GetINode(), object->GetMaxHP(), object->mana, object->camp, 0, -1);
    return true;
}

// The hero's skills start without cooldowns.
void SceneMagicManager::forgetSkills(CBaseSoldier* hero) {
    const u32 own = GetHeroSpellID(hero, hero->skill);
    RemoveSpell(own);
    m_uses.erase(own);
    for (const auto& talent : hero->secondarySkills) {
        const u32 key = GetHeroSpellID(hero, talent.id);
        RemoveSpell(key);
        // Everything but the count is reset: the talent is ready again, but uses already made
        // still count. The hero's own skill above loses its whole entry.
        if (const auto use = m_uses.find(key); use != m_uses.end()) use->second = {.count = use->second.count};
    }
}
