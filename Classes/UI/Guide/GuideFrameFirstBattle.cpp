/*
 * Reads the heroes and soldiers of a set battle from ui/NewGuide.xml when they are first asked
 * for, and keeps them until Clear. Both getters go through _load, so either may be called first,
 * and both return references to the kept lists. After Clear those references show empty lists, and
 * the next getter reads the table again and makes new heroes.
 */
#include "Classes/UI/Guide/GuideFrameFirstBattle.h"

#include "Classes/Logic/Battle/Player_Battle.h"
#include "Classes/Logic/City/GameObjectManager.h"
#include "Classes/Logic/Game/GameLogic.h"
#include "Classes/Logic/Hero/Hero.h"
#include "xml/Tinyxml_loader.h"
#include "xml/XmlRow.h"

void GuideFrameFirstBattle::_load() {
    enum E_Group { Soldiers = 1, Heroes = 2 };
    // One filled list is enough to count as loaded. If the document can't be read, both stay empty
    // and the next call tries again.
    if (!m_heroes.empty() || !m_soldiers.empty()) return;
    const auto document = Tinyxml_loader::LoadTiXmlCodument("ui/NewGuide.xml");
    if (!document) return;
    for (XmlRow army : XmlRow(*document))
        for (XmlRow group : army)
            for (XmlRow row : group) {
                if (int(group("Type")) == Soldiers) m_soldiers.push_back({row("Id"), row("LvI"), row("num")});
                Hero* hero =
                    int(group("Type")) == Heroes ? GameObjectManager::m_pThis->Create<Hero>(row("HeroId")) : nullptr;
                if (!hero) continue;
                hero->id = int(m_heroes.size()) + 1;
                hero->level = row("HeroLv");
                hero->SetSkillLvl(row("HeroSkillLv"));
                hero->SetTalentID(row("TatentId"));
                GameLogic::m_pThis->PushNodeObjectCache(hero);
                m_heroes.push_back(hero);
            }
}

const std::vector<Hero*>& GuideFrameFirstBattle::GetHeroes() { return _load(), m_heroes; }
const std::vector<T_BattleSoldierInfo>& GuideFrameFirstBattle::GetSoldiers() { return _load(), m_soldiers; }

// The game's cache owns the heroes.
void GuideFrameFirstBattle::Clear() {
    m_heroes.clear();
    m_soldiers.clear();
}
