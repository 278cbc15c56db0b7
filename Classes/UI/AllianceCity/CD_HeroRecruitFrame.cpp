/*
 * Offers heroes for recruitment, one card for each Mark, with the price set against the alliance's
 * wealth. Filling reads the owned heroes and the treasury anew, so Refresh is enough after either
 * has changed. A card turns between portrait and skill by itself, while its button leads through
 * the checks of right and wealth to the payment dialog. Rows are reused between fills, so filling
 * a card also has to undo what an earlier use left on it.
 */
#include "Classes/UI/AllianceCity/CD_HeroRecruitFrame.h"

#include "Classes/DBC/Phrase.h"
#include "Classes/DBC/StaticDB_Consortia.h"
#include "Classes/DBC/StaticDB_Hero.h"
#include "Classes/DBC/StaticDB_Skill.h"
#include "Classes/Logic/Alliance/ConsortiaPlayer.h"
#include "Classes/Logic/Alliance/Player_Domain.h"
#include "Classes/Logic/Tools/Tool_Edition.h"
#include "Classes/Logic/Tools/Tool_Effect.h"
#include "Classes/Logic/Tools/Tool_Hero.h"
#include "Classes/Net/NetCenter/ConsortiaRecord.h"
#include "Classes/UI/AllianceCity/CardFlip.h"
#include "Classes/UI/AllianceCity/CityHeroPanel.h"
#include "Classes/UI/Payment/PayAlertFrame.h"
#include "uitoolkit/D_ListBox.h"

constexpr const char* List = "MainCanvs.HeroListCanvas.HeroListBox";

// Read again at each use and never stored, so a check at the tap sees the present sum and not the
// one drawn on the card.
static i64 treasury() { return GetConsortiaPlayer()->GetConsortiaMySelf()->wealth; }

void CD_HeroRecruitFrame::_initUI() {
    Get<D_ListBox>(List)->AppendEvent(Evt_IntoSight, {this, &CD_HeroRecruitFrame::_onIntoSight});
}

void CD_HeroRecruitFrame::_onIntoSight(D_Control* row) {
    // The cast relies on the list's rows being canvases. The path starts at the row, one level
    // above the InfoCanvs that the fill works with.
    PlayBreathingAnim(static_cast<D_Canvas*>(row)->GetControl("InfoCanvs.HeroCanvas.BaseCanvs.HeroImg"));
}

void CD_HeroRecruitFrame::_setText() { TextId("TitleLabel", 115096); }

void CD_HeroRecruitFrame::Refresh() {
    if (IsShow()) _fillAnew();
}

// Lists each hero in his first form.
void CD_HeroRecruitFrame::_initData() {
    StaticDB::GetHeroInfos();  // loads the table
    std::vector<const T_HeroInfo*> heroes;
    // Forms of one hero share a Mark, and the first entry met stands for all of them. Entries 11
    // and 12 with Mark 5 and entry 21 with Mark 6 give two cards, for 11 and 21.
    for (const auto& [id, hero] : StaticDB_Consortia::GetGuideHeroInfos())
        if (std::ranges::none_of(heroes, [hero](const T_HeroInfo* other) { return other->Mark == hero->Mark; }))
            heroes.push_back(hero);
    auto* list = Get<D_ListBox>(List);
    // The rows are rebuilt only when their number changes; otherwise the existing ones are filled
    // again with the new heroes.
    if (list->Count() != int(heroes.size())) list->Build(int(heroes.size()));
    for (int i = 0; i < list->Count(); ++i)
        _updateHerolistBoxItem(*list->Data(i)->Get<D_Canvas>("InfoCanvs"), *heroes[i]);
    Text("MainCanvs.CMoneyCanvas.Label", "%d", treasury());
}

void CD_HeroRecruitFrame::_updateHerolistBoxItem(D_Canvas& card, const T_HeroInfo& hero) {
    constexpr int Recruited = 34793;
    auto &front = *card.Get<D_Canvas>("HeroCanvas.BaseCanvs"), &back = *card.Get<D_Canvas>("HeroCanvas.SkillCanvs");
    const auto isTapped = [this] { return Get<D_ListBox>(List)->IsClicked(); };
    for (D_Canvas* side : {&front, &back}) {  // the card may have been turning when the screen closed
        side->stopAllActions();
        side->setScale(1);
    }
    card.Get("HeroCanvas")->setTag(hero.Id);
    card.TextId("HeroCanvas.NameLabel", hero.NameID);
    front.Image("HeroImg", GetHeroPortrait(hero));
    // Puts the portrait side in front again, with its info button, whichever side was showing
    // before.
    card.Visible({{"HeroCanvas.BaseCanvs", true}, {"HeroCanvas.SkillCanvs", false}, {"HeroCanvas.InfoCanvs", true}});
    // The skill is described at its first level. If the table lacks it, the texts on the back are
    // left alone.
    if (const T_SkillInfo* skill = StaticDB::GetSkillInfo(u16(hero.Skill1), 1)) {
        back.TextId("NameLabel", skill->NameId);
        back.TextId("TxtLabel", skill->TextId);
    }
    card.Click("HeroCanvas.InfoCanvs", [=, &card, &front, &back] {
        if (!isTapped()) return;
        // The info button goes before the card turns and comes back only through the callback of
        // the turn back, so it isn't there while the skill is in front.
        card.Visible("HeroCanvas.InfoCanvs", false);
        FlipCard(&front, &back);
    });
    card.Click("HeroCanvas.SkillCanvs", [=, &card, &front, &back] {
        if (isTapped()) FlipCard(&back, &front, [&card] { card.Visible("HeroCanvas.InfoCanvs"); });
    });

    auto& button = *card.Get<D_Canvas>("BottomCanvs.ExchangeCanvs");
    const bool isHere = GetConsortiaPlayer()->IsHaveHeroByBaseID(hero.Id);
    button.setVisible(!isHere);
    button.setTag(hero.Id);
    button.Price("Label", hero.DungeonStar, treasury());
    // Grey is only a look: the button keeps its handler, so a tap on a hero who is too dear still
    // reaches _recruit and gets an explanation.
    button.Grey("Bkg", treasury() < hero.DungeonStar);
    // The reference leads to the table's entry and not to the local vector of pointers, so it
    // outlives _initData and holds as long as the table does.
    button.OnClick([=, this, &hero](D_Control*) {
        if (isTapped()) _recruit(hero);
    });
    card.Visible("BottomCanvs.NoChangeLabel", isHere);
    card.TextId("BottomCanvs.NoChangeLabel", Recruited);
}

void CD_HeroRecruitFrame::_recruit(const T_HeroInfo& hero) {
    constexpr int OnlyTheLeader = 115127;
    // The right comes first, so a member who may not recruit at all isn't told about the treasury.
    // The wealth is compared again because it may have fallen since the card was drawn.
    if (!my<Player_Domain>()->HaveConsortiaAuthority(Alliance_Recruit)) return ShowMsg(OnlyTheLeader);
    if (treasury() < hero.DungeonStar) return ShowMsg(Phrase::AllianceTooPoor);
    PayAlertFrame::m_pThis->DoPay(Pay_ConsortiaWealth, hero.DungeonStar, PayAlert_ChangeAllianceHero, {hero.Id}, this,
                                  true);
}
