/*
 * Makes a new set of heroes on each call from the rows of ui/NewGuide2.xml, which lie two levels
 * below its root. Each hero gets its level, skills and other values from its row, is handed to the
 * game's cache and is returned as a plain pointer in the order of the table. If the document can't
 * be loaded, the list is empty.
 */
#include "Classes/UI/Guide/GuideFrameCampDungeon.h"

#include "Classes/Logic/City/GameObjectManager.h"
#include "Classes/Logic/Game/GameLogic.h"
#include "Classes/Logic/Hero/Hero.h"
#include "xml/Tinyxml_loader.h"
#include "xml/XmlRow.h"

// The game's cache owns the heroes.
std::vector<Hero*> GuideFrameCampDungeon::GetHeroes() {
    std::vector<Hero*> heroes;
    const auto document = Tinyxml_loader::LoadTiXmlCodument("ui/NewGuide2.xml");
    if (!document) return heroes;
    for (XmlRow group : XmlRow(*document))
        for (XmlRow row : group) {
            Hero* hero = GameObjectManager::m_pThis->Create<Hero>(row("HeroId"));
            if (!hero) continue;
            // Ids count the heroes made, from 1, so a row whose hero can't be created leaves no
            // gap.
            hero->id = int(heroes.size()) + 1;
            hero->level = row("HeroLv");
            hero->SetSkillLvl(row("HeroSkillLv"));
            hero->SetTalentID(row("TatentId"));
            hero->SetSoulArmsInCampDungeon(row("SoulArmsSkillID"));
            hero->SetFateLvl(row("FateLv"));
            hero->SetPosyInfo(0, std::array<u16, 4>{row("Posy")}.data());
            hero->SetProtectorLv(1);  // whatever the table says of their camp, so that all fight alike
            GameLogic::m_pThis->PushNodeObjectCache(hero);
            heroes.push_back(hero);
        }
    return heroes;
}
