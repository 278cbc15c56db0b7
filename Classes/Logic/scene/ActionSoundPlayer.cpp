/*
 * Picks and plays the sound for a moment of a unit's action. The file's sounds are loaded once and
 * copied to m_sounds, which also takes up those derived from static data when a node first needs
 * them. Sounds of skills take a separate way, through m_skillSounds and an index kept in the hero.
 * ClearAllSound returns both maps to their state after loading.
 */
#include "Classes/Logic/scene/ActionSoundPlayer.h"

#include "Classes/DBC/StaticDB_Building.h"
#include "Classes/DBC/StaticDB_Hero.h"
#include "Classes/DBC/StaticDB_Skill.h"
#include "Classes/DBC/StaticDB_Soldier.h"
#include "Classes/Logic/City/Building.h"
#include "Classes/Logic/Game/AudioManager.h"
#include "Classes/Logic/Hero/Hero.h"
#include "map/INode.h"
#include "xml/Tinyxml_loader.h"

ActionSoundPlayer::ActionSoundPlayer() {
    const auto document = Tinyxml_loader::LoadTiXmlCodumentFromData("xml/act/ActionSound.xml");
    // The four columns are stored in the order of ActionSoundType, whose values index the array.
    for (XmlRow row : document ? XmlRow(*document) : XmlRow())
        m_listed[row("NodeId")] = {row("befor_act"), row("after_act"), row("act_result"), row("dead")};
    m_sounds = m_listed;
}

void ActionSoundPlayer::ClearAllSound() {
    m_sounds = m_listed;
    m_skillSounds.clear();
}

// The leading 0 means no sound before the action. A hero's record yields only the attack sound.
static std::optional<std::array<i16, 4>> soundsOf(const GameObject* object) {
    if (!object) return {};
    if (object->type == Object_Building) {
        const T_BuildInfo* info = static_cast<const Building*>(object)->info;
        if (info) return {{0, info->Attack_Sound, info->Hit_Sound, info->Death_Sound}};
    } else if (object->type == Object_Soldier) {
        const T_SoldierInfo* info = StaticDB::GetSoldierInfo(object->baseId);
        if (info) return {{0, info->Attack_Sound, info->Hit_Sound, info->Death_Sound}};
    } else if (object->type == Object_Hero) {
        const T_HeroInfo* info = StaticDB::GetHeroInfo(object->baseId);
        if (info) return {{0, info->Attack_Sound, 0, 0}};
    }
    return {};
}

const ActionSoundPlayer::ActionSound* ActionSoundPlayer::_soundOf(const INode* node) {
    const int key = node->GetNodeInfo()->nodeId;
    if (const auto found = m_sounds.find(key); found != m_sounds.end()) return &found->second;
    const auto own = soundsOf(static_cast<const GameObject*>(node->GetData()));
    // A node without a record isn't remembered and is looked up again next time.
    return own ? &(m_sounds[key] = *own) : nullptr;
}

void ActionSoundPlayer::PlayActionSound(INode* node, ActionSoundType type) {
    if (!node || !node->isVisible() || !node->GetNodeInfo() || (type == Sound_Result && m_sounds.empty())) return;
    const ActionSound* sounds = _soundOf(node);
    if (sounds && (*sounds)[type] > 0) AudioManager::m_pThis->PlayEffect(u16((*sounds)[type]), false);
}

int ActionSoundPlayer::RandomSound(const std::array<u16, 2>& sounds, int previous) {
    // These tell whether index 0 or 1 may be played. {10, 11} after 1 gives 0; {10, 0} after 0
    // allows neither and gives 0 again.
    const bool first = previous != 0 && sounds[0], second = previous != 1 && sounds[1];
    return first && second ? rand() % 2 : second;
}

// The first skill that a kind of hero casts sets the sounds for all heroes of this kind.
void ActionSoundPlayer::PlayActionSoundBySkill(INode* node, ActionSoundType type, const T_SkillInfo& skill) {
    auto* object = node && node->GetNodeInfo() ? static_cast<GameObject*>(node->GetData()) : nullptr;
    if (!object || object->type != Object_Hero) return;
    auto* hero = static_cast<Hero*>(object);
    const auto& [attack, hit] =
        m_skillSounds.try_emplace(node->GetNodeInfo()->nodeId, SkillSound{skill.Skill_Atk, skill.Skill_Hit})
            .first->second;
    const bool isAttack = type == Sound_AfterAction;
    if (!isAttack && type != Sound_Result) return;
    const std::array<u16, 2>& sounds = isAttack ? attack : hit;
    // An empty first place silences the pair, even if the second is filled.
    if (!sounds[0]) return;
    // Attack and hit sounds share this index, so one affects the next choice of the other.
    hero->skillHitSound = u8(RandomSound(sounds, hero->skillHitSound));
    AudioManager::m_pThis->PlayEffect(sounds[hero->skillHitSound], false);
}
