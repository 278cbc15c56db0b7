/*
 * Shows what a hero gains from his inscription and from the runes in his two places, and leads
 * clicks to the windows that change them. The inscription's row decides which places are open:
 * LvlMax stands for the first, LvlMax1 for the second, and zero means locked. Refresh starts the
 * totals with the row's own bonus and lets _fillPlace add the runes. A hero who can't be inscribed
 * is treated as having no row. The page's button is drawn separately by the same rules.
 */
#include "Classes/UI/HeroRune/HeroRuneSubFrame.h"

#include "Classes/DBC/GetTextInfo.h"
#include "Classes/DBC/Phrase.h"
#include "Classes/DBC/StaticDB_Hero.h"
#include "Classes/Logic/Hero/Hero.h"
#include "Classes/Logic/Payment/Player_TriggerGift.h"
#include "Classes/Logic/Player/Player_Power.h"
#include "Classes/Logic/Tools/ToastFor.h"
#include "Classes/UI/Common/Cells/D_PropertyCanvas.h"
#include "Classes/UI/Common/Cells/D_RuneCanvas.h"
#include "Classes/UI/Common/MsgInfoFrame.h"
#include "Classes/UI/Hero/HeroMainFrame.h"
#include "Classes/UI/Hero/HostPage.h"
#include "Classes/UI/HeroRune/HeroRuneChooseFrame.h"
#include "Classes/UI/HeroRune/HeroRuneDetailFrame.h"
#include "Classes/UI/HeroRune/HeroRuneSmithingFrame.h"
#include "Classes/UI/HeroRune/HeroRuneUpgradeFrame.h"
#include "Classes/UI/HeroRune/Inscription.h"

constexpr int FirstPhase = 44369, SecondPhase = 2081;

constexpr int LeastStar = 4;

// hero.info must be set, as it is read without a test. A hero with 3 stars fails, and so does one
// with 5 who is marked UnFight.
static bool isInscribable(const Hero& hero) { return hero.info->Star >= LeastStar && !hero.info->UnFight; }

// The page's button shows both places for runes.
static void draw(D_Canvas& button) {
    Hero* hero = HeroMainFrame::m_pThis->GetHero();
    const T_InscriptionLvlInfo* now =
        hero && isInscribable(*hero) ? StaticDB::GetInscriptionLvlInfo(hero->inscriptionLevel) : nullptr;
    // Without a hero or a row both places stay locked. The loop below reads the hero just for an
    // open place, so a null hero isn't touched.
    const std::array<bool, 2> open{now && now->LvlMax, now && now->LvlMax1};
    for (size_t place = 0; place < open.size(); ++place) {
        button.Visible(FormatText("ImageLock%d", {place}), !open[place]);
        auto* rune = button.Get<D_RuneCanvas>(FormatText("RuneCanvas%d", {place}));
        const u16 id = open[place] ? hero->GetPosys()[place] : 0;
        id ? rune->SetRune(id, -1, 0, -1, 0) : rune->SetEmptyRune(u32(place));
        rune->SetLevelVisible(false);
    }
}

// Constructing this object at program start hands the page to its host. The feature is asked about
// in a lambda, so the answer can change during play.
static const HostPage s_page(Refresh_Rune, HeroRuneSubFrame::m_pThis,
                             {.isOpen = [](bool) { return Player_Power::m_pThis->IsFeatureOpen(Feature_Runes); },
                              .draw = draw});

void HeroRuneSubFrame::_initUI() {
    Get<D_PropertyCanvas>("#CanvasBody.PropertyAttack")->SetPropertyTip(Attr_Attack);
    Get<D_PropertyCanvas>("#CanvasBody.PropertyHP")->SetPropertyTip(Attr_HP);
    Click("#ButtonUpgrade", &HeroRuneSubFrame::_onClickButtonUpgrade);
    Click("#ButtonSmithing", [] {
        if (Player_Power::m_pThis->CheckFeatureOpen(Feature_Runes)) HeroRuneSmithingFrame::m_pThis->Show(true);
    });
    // The controls are numbered from 1, the places from 0.
    Click("#CanvasBody.CanvasRune1", [this] { _onClickPlace(0); });
    Click("#CanvasBody.CanvasRune2", [this] { _onClickPlace(1); });
}

void HeroRuneSubFrame::Refresh(bool) {
    constexpr int TooFewStars = 44370, DoesntFight = 34338;
    const Hero* hero = GetHero();
    if (!IsShow() || !hero || !hero->info) return;
    const bool canInscribe = isInscribable(*hero);
    const Inscription inscription(*hero);
    const T_InscriptionLvlInfo* now = canInscribe ? inscription.now : nullptr;
    int attack = now ? now->Attack : 0, hp = now ? now->Hp : 0;
    // Both totals go in by reference and come back with the rune's share added. With 50 from the
    // inscription and runes of 20 and 30 the label reads +100, so both calls must come before the
    // labels are written.
    _fillPlace(0, now ? now->LvlMax : 0, attack, hp);
    _fillPlace(1, now ? now->LvlMax1 : 0, attack, hp);
    auto& body = *Get<D_Canvas>("#CanvasBody");
    body.Text("LabelAttack", "+%d", attack);
    body.Text("LabelHP", "+%d", hp);

    const bool isFirst = !canInscribe || inscription.phase == Inscription::First;
    const bool isBetween = inscription.phase == Inscription::Breach;
    body.Image("ImageFire", isFirst ? "ui/res/HeroNew/spar_04.png" : "ui/res/HeroNew/spar_05.png");
    body.Visible({{"LabelType", canInscribe && !isBetween}, {"LabelLevel", now && !isBetween}});
    body.TextId("LabelType", isFirst ? FirstPhase : SecondPhase);
    if (now) body.TextId("LabelLevel", Phrase::Level, Inscription::Shown(now->Lvl));
    Visible("CanvasMain.LabelHint", !canInscribe);
    // Too few stars win over not fighting, so a hero with both reasons gets the hint about stars.
    if (!canInscribe) TextId("CanvasMain.LabelHint", hero->info->Star < LeastStar ? TooFewStars : DoesntFight);
    // The phase is the index here, so the captions must keep the order of the phases in
    // Inscription, and a new phase needs its own entry.
    constexpr int Captions[] = {FirstPhase, Phrase::Breach, SecondPhase, Phrase::HighestLevel};
    TextId("#ButtonUpgrade.Label", canInscribe ? Captions[inscription.phase] : FirstPhase);
    Enable("#ButtonUpgrade", canInscribe && inscription.next);
}

// ---- the two places for runes

void HeroRuneSubFrame::_fillPlace(u8 place, int highestRune, int& attack, int& hp) {
    auto& body = *Get<D_Canvas>("#CanvasBody");
    const std::string number = std::to_string(place + 1);
    // A locked place is drawn as empty, whatever rune the hero has there. An id without a row
    // shows no name and adds nothing to the totals.
    const u16 id = highestRune ? GetHero()->GetPosyIdByIndex(place) : u16(0);
    const T_EquipmentLvlInfo* rune = StaticDB::GetRunesLvlInfoById(id);
    body.Visible("CanvasRune" + number + ".ImageLock", !highestRune);
    body.Visible("LabelName" + number, rune);
    auto* cell = body.Get<D_RuneCanvas>("CanvasRune" + number + ".RuneCanvas");
    id ? cell->SetRune(id) : cell->SetEmptyRune(place);
    if (!rune) return;
    body.TextId("LabelName" + number, rune->owner->NameID);
    attack += rune->Attack;
    hp += rune->Hp;
}

void HeroRuneSubFrame::_onClickPlace(u8 place) {
    constexpr int InscribeFirst = 44371, OpensAt = 2082;
    if (!GetHero() || !GetHero()->info) return;
    const T_InscriptionLvlInfo* now = isInscribable(*GetHero()) ? Inscription(*GetHero()).now : nullptr;
    // A tap on a locked second place names the level of the row found for an LvlMax1 of 1. Without
    // such a row the tap shows nothing.
    if (const int highest = !now ? 0 : place ? now->LvlMax1 : now->LvlMax; !highest) {
        if (!place) return ShowMsg(InscribeFirst);
        if (const T_InscriptionLvlInfo* first = StaticDB::GetInscriptionLvlInfoByLvlMax1(1))
            MsgInfoFrame::m_pThis->ShowMsg(FormatText(GetTextInfo(OpensAt), {Inscription::Shown(first->Lvl)}));
        return;
    }
    if (const u16 rune = GetHero()->GetPosyIdByIndex(place))
        HeroRuneDetailFrame::m_pThis->Show(GetHero(), rune, true);
    else
        HeroRuneChooseFrame::m_pThis->Show(GetHero(), place, true);
}

// ---- the inscription

void HeroRuneSubFrame::_onClickButtonUpgrade() {
    Hero* hero = GetHero();
    if (!hero || !hero->info || !isInscribable(*hero)) return;
    // A breach sends its request straight from the page, while the other phases open the window.
    // The result is dropped, as nothing here depends on it.
    if (Inscription(*hero).phase == Inscription::Breach)
        return void(HeroRuneUpgradeFrame::RequestNextLevel(*hero, this));
    HeroRuneUpgradeFrame::m_pThis->Show(hero, true);
    Player_TriggerGift::m_pThis->AskAgainst(Lack_Runes, hero->id);
}
