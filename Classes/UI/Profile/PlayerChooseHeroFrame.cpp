/*
 * Lets the player pick heroes for his card and number them in the order of picking. m_chosen holds
 * their ids and starts from the heroes shown now; each click changes it and redraws the cells,
 * whose marks are derived from it. Nothing reaches the server until the choice is confirmed.
 */
#include "Classes/UI/Profile/PlayerChooseHeroFrame.h"

#include "Classes/DBC/StaticDB_Hero.h"
#include "Classes/Logic/Hero/Hero.h"
#include "Classes/Logic/Player/PlayerBase.h"
#include "Classes/Logic/Player/Player_Profile.h"
#include "Classes/Logic/Tools/ToastFor.h"
#include "Classes/Logic/Tools/Tool_Hero.h"
#include "Classes/Net/NetCenter/ProfileHandler.h"
#include "Classes/UI/Common/Cells/D_HeroNewCanvas.h"

void PlayerChooseHeroFrame::_initUI() {
    m_heroes.OnClick(this, &PlayerChooseHeroFrame::_clickHero);
    m_heroes.Bind(this, "#ListBoxHeroes", &PlayerChooseHeroFrame::_fillHero);
    Click("#BtnConfirm", &PlayerChooseHeroFrame::_confirm);
    Click("#BtnCancel", [this] { Close(true); });
}

void PlayerChooseHeroFrame::_initData() {
    m_chosen.clear();
    for (const Hero* hero : my<Player_Profile>()->GetShowHeroes()) m_chosen.push_back(hero->id);
    std::vector<Hero*> heroes;
    // Heroes without static data, or marked there as UnFight, can't be picked.
    for (const auto& [id, hero] : GetMainPlayer()->GetHeroList())
        if (hero->info && !hero->info->UnFight) heroes.push_back(hero);
    std::ranges::stable_sort(heroes, SortHero);
    m_heroes.BindItemDatas(std::move(heroes));
}

void PlayerChooseHeroFrame::_fillHero(D_Canvas& cell, Hero* hero) {
    cell.setVisible(hero->exp >= 0);
    auto* head = cell.Get<D_HeroNewCanvas>("HeroNode.HeroNewCanvas");
    head->SetHero(hero);
    head->ShowTalent(true);
    const auto place = std::ranges::find(m_chosen, int(hero->id));
    const bool isChosen = place != m_chosen.end();
    cell.Visible({{"HeroNode.CanvasOrder", isChosen}, {"HeroNode.ImgHook", isChosen}});
    // The place counts from 1. With 12, 7 and 30 chosen, hero 7 shows 2; once 12 is removed it
    // shows 1.
    if (isChosen) cell.Text("HeroNode.CanvasOrder.LabelOrder", "%d", place - m_chosen.begin() + 1);
}

bool PlayerChooseHeroFrame::_clickHero(Hero* hero) {
    constexpr size_t Most = 6;
    constexpr int NoMore = 2444;
    // std::erase returns how many it removed, so a chosen hero is taken out and any other is added
    // at the end. The limit applies only to adding.
    if (!std::erase(m_chosen, int(hero->id))) {
        if (Refuse(m_chosen.size() == Most, NoMore)) return false;
        m_chosen.push_back(int(hero->id));
    }
    m_heroes.RefreshByBindedDatas(true);
    return false;
}

void PlayerChooseHeroFrame::_confirm() {
    MSG_REQUEST_PLAYER_PROFILE_HERO request{};
    // The order of the ids is the order on the card.
    request.heroes(m_chosen);
    RequestShowHeroList(request);
}
