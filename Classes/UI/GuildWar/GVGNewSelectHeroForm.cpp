/*
 * Lets the player register a line-up for a war. The list starts from the heroes that are already
 * registered, and the battle button checks the number chosen, sorts them and sends their ids.
 */
#include "Classes/UI/GuildWar/GVGNewSelectHeroForm.h"

#include "Classes/DBC/GetTextInfo.h"
#include "Classes/DBC/StaticDB_Corps.h"
#include "Classes/Logic/GuildWar/Player_GVG.h"
#include "Classes/Logic/Hero/Hero.h"
#include "Classes/Logic/Tools/Tool_Hero.h"
#include "Classes/UI/Common/MsgInfoFrame.h"

void GVGNewSelectHeroForm::_setText() {
    constexpr int Certain = 1;
    _setButtonBattleText(Certain);
}

void GVGNewSelectHeroForm::_prepareListBoxSelectedDatas(std::vector<Hero*>& heroes) {
    std::vector<i32> registered;
    for (const GVG_HERO_LINE_UP& entry : Player_GVG::m_pThis->GetHeroes()) registered.push_back(entry.hero);
    _prepareDatas(heroes, m_initialized ? nullptr : &registered);
}

void GVGNewSelectHeroForm::_onClickButtonBattle(D_Control*) {
    constexpr int TooFew = 133238;
    const u16 least = StaticDB::GetCorpsWarInfo().TeamLimit;
    // Exactly the limit is enough: if it is 5, four heroes bring the message and the form stays
    // open.
    if (m_chosen.size() < least) return MsgInfoFrame::m_pThis->ShowMsg(FormatText(GetTextInfo(TooFew), {least}));
    std::vector<Hero*> chosen;
    for (const auto& [id, hero] : m_chosen) chosen.push_back(hero);
    std::ranges::stable_sort(chosen, SortHero);
    std::vector<i32> heroes;
    for (const Hero* hero : chosen) heroes.push_back(hero->id);
    // The ids are already in a local vector, so closing the form first can't change what is sent.
    Close(false);
    Player_GVG* war = Player_GVG::m_pThis;
    war->MyRequestGVGApplyUpdateLineUp(heroes, war->GetGVGType());
}
