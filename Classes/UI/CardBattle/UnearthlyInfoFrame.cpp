/*
 * Shows the page of one card, m_card: picture, attributes and upgrade state. Show sets m_card,
 * _turn moves it to a neighbour, and _refresh redraws the whole page from it, also when the
 * player's cards change or the session resumes. The upgrade button only sends a request, so the
 * page changes when the event comes in.
 */
#include "Classes/UI/CardBattle/UnearthlyInfoFrame.h"

#include "Classes/DBC/GetTextInfo.h"
#include "Classes/DBC/Phrase.h"
#include "Classes/DBC/StaticDB_Unearthly.h"
#include "Classes/Logic/Tools/Tool_Effect.h"
#include "Classes/Net/SessionEvents.h"
#include "Classes/UI/CardBattle/CardCell.h"
#include "Classes/UI/CardBattle/UnearthlyBattleSetFrame.h"
#include "Classes/UI/CardBattle/UnearthlyCardFrame.h"
#include "Classes/UI/CardBattle/UnearthlyHelpFrame.h"
#include "uitoolkit/D_ListBox.h"
#include "uitoolkit/D_ProgressEx.h"

constexpr const char *Picture = "Main.L.Img_1", *Ground = "Main.L.Bkg";

void UnearthlyInfoFrame::Show(u16 card) {
    // Must be set before the frame opens, because _initData fills the page from it.
    m_card = card;
    BaseFrame::Show();
}

void UnearthlyInfoFrame::Close(bool) {
    if (!IsShow()) return;
    _stopUIEffect(Ground);
    Get(Picture)->stopAllActions();
    BaseFrame::Close(false);
    // The list behind may show an old level or progress, so it is rebuilt if it is open.
    if (UnearthlyCardFrame* cards = UnearthlyCardFrame::m_pThis.Shown()) cards->Reflash();
}

void UnearthlyInfoFrame::_initUI() {
    Click("Close", [this] { Close(false); });
    Click("Help", [this] {
        SetPopFrame(UnearthlyHelpFrame::m_pThis);
        UnearthlyHelpFrame::m_pThis->Show();
    });
    Click("Main.a_1", [this] { _turn(-1); });
    Click("Main.a_2", [this] { _turn(1); });
    Click("Main.R.Btn", [this] { RequestUnearthlyUpgrade(m_card); });
}

void UnearthlyInfoFrame::_setText() {
    TextId("Main.L.Btm.Tip", 34836);
    TextId("Main.R.T1", 34582);
    TextId("Main.R.Btn.Label", Phrase::Upgrade);
}

void UnearthlyInfoFrame::_initData() {
    Listen({UnearthlyChanged, SessionResumed}, [this] { _refresh(); });  // the answer may be lost
    _refresh();
}

void UnearthlyInfoFrame::_refresh() {
    struct Look {
        const char* color;
        int effect;
    };
    constexpr std::array Looks{Look{"green", 0}, Look{"blue", 32}, Look{"purple", 33}};  // by quality, from 1
    const T_Unearthly_CardData* own = Player_Unearthly::m_pThis->GetCard(m_card);
    // A card that the player lacks is still shown, from the static table and with the values of
    // level 1; an ID unknown to both closes the page.
    const T_UnearthlyCard* card = own ? own->card : StaticDB::GetUnearthlyCardInfo(m_card);
    if (!card) return Close(false);
    const int level = own ? own->info.level : 1;
    TextId("Main.L.N.Label", card->NameID);
    Text("Main.L.ANum", "%d", card->Cost);
    ScrollText("Main.R.T2", GetTextInfo(u32(card->TextID)));
    CardCell::ShowSign(*Get<D_Canvas>("Main.L"), *card);

    auto& bottom = *Get<D_Canvas>("Main.L.Btm");
    bottom.Text("Lvl", "Lv %d", level);
    bottom.Visible({{"Num", own}, {"Pro", own}, {"Up", own}, {"Tip", !own}});
    // own is tested first because ShowProgress needs the player's card; its result then decides
    // whether the upgrade button appears.
    Visible("Main.R.Btn", own && CardCell::ShowProgress(bottom, *own, "Num"));
    _showPicture(*card, own);
    _showAttributes(*card, level);

    // The page is redrawn many times while open, so the last card's effect has to go first, also
    // when the new card has none.
    _stopUIEffect(Ground);
    // The subtraction is unsigned: quality 1 gives index 0, while quality 0 wraps round to a huge
    // number and is caught by the same test as one above 3.
    const size_t quality = card->Quality - 1u;
    if (quality >= Looks.size()) return;
    bottom.Image("Bkg", "ui/res/hero/hero_flag_%s.png", Looks[quality].color);
    Image(Ground, "ui/res/hero/hero_bk_%s.png", Looks[quality].color);
    if (Looks[quality].effect) _playUIEffect(Looks[quality].effect, Ground);
}

void UnearthlyInfoFrame::_showPicture(const T_UnearthlyCard& card, bool isOwned) {
    D_Control* picture = Get(Picture);
    // The breathing animation may have left the picture at another scale, so it is stopped before
    // the scale is reset.
    picture->stopAllActions();
    picture->setScale(1);
    Visible({{Picture, !card.magic}, {"Main.L.Img_2", card.magic}});
    if (card.magic) {
        Image("Main.L.Img_2.Bkg", "ui/res/Unearthly/c_b%d.png", card.Quality);
        Image("Main.L.Img_2.Icon", card.GetIconSmall());
        return Grey("Main.L.Img_2", !isOwned);
    }
    Image(Picture, card.GetIconAll());
    Grey(Picture, !isOwned);
    if (isOwned) PlayBreathingAnim(picture);
}

void UnearthlyInfoFrame::_showAttributes(const T_UnearthlyCard& card, int level) {
    const std::vector<CardCell::Attribute> all = CardCell::AttributesOf(card, level);
    auto* list = Get<D_ListBox>("Main.R.AtrList");
    list->Build(int(all.size()));
    for (int i = 0; i < list->Count(); ++i) {
        const CardCell::Attribute& one = all[size_t(i)];
        D_Canvas& row = *list->Data(i);
        // An attribute with the value 15 ends in "15%" if it is a percentage, and in "15"
        // otherwise.
        row.Text("Num", FormatText(one.isPercent ? "%s %d%%" : "%s %d", {GetTextInfo(u32(one.text)), one.value}));
        row.Image("Icon", one.icon);
        auto* bar = row.Get<D_ProgressEx>("Pro");
        bar->SetMaximum(one.most);
        bar->SetContentValue(one.value);
    }
}

void UnearthlyInfoFrame::_turn(int by) {
    // The list is read anew at each tap, from the collection if that is the main frame and from
    // the battle preparation otherwise.
    const bool isCollection = GetMainFrame() == UnearthlyCardFrame::m_pThis.existing();
    const std::vector<const T_UnearthlyCard*>& all =
        isCollection ? UnearthlyCardFrame::m_pThis->GetCards() : UnearthlyBattleSetFrame::m_pThis->GetCards();
    if (all.empty()) return;
    const int count = int(all.size());
    const int place = int(std::ranges::find(all, m_card, &T_UnearthlyCard::ID) - all.begin());
    // Wraps round at both ends: among 5 cards, going back from place 0 gives 5 - 1 = 4, and going
    // on from place 4 gives 0. A card no longer in the list has place 5, which leads to 4 or 0 as
    // well, so the index stays in range.
    const int next = by < 0 ? (place < 1 ? count : place) - 1 : place < count - 1 ? place + 1 : 0;
    m_card = all[size_t(next)]->ID;
    _refresh();
}
