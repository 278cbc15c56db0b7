/*
 * Shows the open festivals as tabs and the offers of one festival as rows, and takes an exchange
 * from the click to the request. A tab click leads to _select, which forgets the chosen heroes and
 * has _refresh bind the offers' ids; each row then looks its offer up again by id. Heroes come
 * back from the selection frame through SetHeroSelect and belong to m_offer alone. _exchange
 * repeats the checks that colour the button before it opens a further frame, and the Resp methods
 * rebuild the rows once the festival data has changed.
 */
#include "Classes/UI/Event/Festival/FestivalFrame.h"

#include "Classes/DBC/Phrase.h"
#include "Classes/DBC/StaticDB_Hero.h"
#include "Classes/DBC/StaticDB_Skill.h"
#include "Classes/Logic/Event/Festival/PlayerFestival.h"
#include "Classes/Logic/Hero/Hero.h"
#include "Classes/Logic/Hero/Player_HeroGrowth.h"
#include "Classes/Logic/Player/PlayerBase.h"
#include "Classes/Logic/Player/Player_Power.h"
#include "Classes/Logic/Tools/ToastFor.h"
#include "Classes/Logic/Tools/Tool_Hero.h"
#include "Classes/Logic/Tools/Tool_Layout.h"
#include "Classes/Logic/Tools/Tool_Time.h"
#include "Classes/UI/Common/AlertFrame.h"
#include "Classes/UI/Common/AlertSimpleDescFrame.h"
#include "Classes/UI/Common/Cells/D_HeroNewCanvas.h"
#include "Classes/UI/Common/Cells/D_ItemNewCanvas.h"
#include "Classes/UI/Common/WriteTexts.h"
#include "Classes/UI/Event/Festival/FestExchangePopFrame.h"
#include "Classes/UI/Event/Festival/FestivalHeroSelectFrame.h"
#include "engine/Files.h"

constexpr const char *Tabs = "CanvasMain.CanvasTabs", *GoodsPanel = "CanvasMain.CanvasMain_1",
                     *HeroPanel = "CanvasMain.CanvasMain_2";

static PlayerFestival& festivals() { return *PlayerFestival::m_pThis.get(); }

void FestivalFrame::Show() {
    if (!festivals().IsOpen() || !Player_Power::m_pThis->CheckFeatureUIOpen(Entry_Festival, true)) return;
    Show(true);
}

int FestivalFrame::GetHelpTextId() const {
    const MSG_RESP_FESTIVAL_INFO* info = festivals().GetFestivalInfo(m_festival);
    return info ? info->text : 0;
}

void FestivalFrame::_initUI() {
    _bindTabClick(Tabs, [this](D_Control* tab) { _select(tab->getTag()); });
    Click("FormBaseMain.ButtonInfo", [this] {
        // Zero means that there is no festival or no text, and then the button does nothing.
        if (const int text = GetHelpTextId()) AlertSimpleDescFrame::m_pThis->Show(Phrase::Rules, text);
    });
    m_goodsOffers.Bind(this, "CanvasMain.CanvasMain_1.ListBox", &FestivalFrame::_fillGoods);
    m_heroOffers.Bind(this, "CanvasMain.CanvasMain_2.ListBox", &FestivalFrame::_fillHeroes);
}

// Each visit begins with the first festival.
void FestivalFrame::_initData() {
    // With -1 the search in _listTabs finds no festival and falls back to the first tab.
    m_festival = -1;
    _listTabs();
}

// The open festival stays open, even if its tab has moved.
void FestivalFrame::_listTabs() {
    const std::vector<const MSG_RESP_FESTIVAL_INFO*> open = festivals().GetOpen();
    ForEach("CanvasMain.CanvasTabs.CanvasTab_%d", 1, 6, [&](D_Canvas& tab, int n) {
        const bool isUsed = size_t(n) <= open.size();
        tab.setVisible(isUsed);
        // The tag carries the festival to the click handler set in _initUI. With two festivals
        // open, tabs 1 and 2 get theirs, while tabs 3 to 6 are hidden and get -1.
        tab.setTag(isUsed ? open[n - 1]->festival : -1);
        if (isUsed) tab.TextId("CanvasTabTitle.Label", open[n - 1]->title);
    });
    const auto chosen = std::ranges::find(open, m_festival, [](const auto* info) { return int{info->festival}; });
    const int place = chosen == open.end() ? 0 : int(chosen - open.begin());
    // The click leads to _select, so the offers are rebuilt even if the festival stays the same.
    // Places count from 0 and tabs from 1, so place 1 clicks CanvasTab_2. With no festival open
    // nothing is clicked.
    if (!open.empty()) _triggerTabClick(FormatText("%s.CanvasTab_%d", {Tabs, place + 1}));
}

void FestivalFrame::_select(int festival) {
    m_festival = festival;
    // m_offer holds an offer's id without its festival. If it were kept, the chosen heroes would
    // turn up under an offer of the same id in another tab.
    m_offer = 0;
    m_heroes = {};
    const MSG_RESP_FESTIVAL_INFO* info = festivals().GetFestivalInfo(festival);
    if (!info) return;
    Visible({{GoodsPanel, !info->TakesHeroes()}, {HeroPanel, info->TakesHeroes()}});
    const std::string picture = FormatText("ui/res/festival/%d.png", {int(info->picture)});
    // A festival whose own picture is not among the files shows 0.png.
    Image("CanvasMain.CanvasMain_1.ImgIcon",
          engine::Files::instance()->exists(picture) ? picture : "ui/res/festival/0.png");
    Update();
    _refresh();
}

void FestivalFrame::Update() {
    constexpr const char* Time = "FormBaseMain.LabelTime";
    const auto left = u32(festivals().GetSurplusTime(m_festival));
    // The label is hidden when no time is left.
    Visible(Time, left);
    Text(Time, FormatTimeWith2Unit(left, false));
}

void FestivalFrame::RespFestivalExchangeSuccess() {
    // The open choice may still list heroes who have just been given up, so it closes first.
    // Selecting the same festival again then drops the chosen heroes and reads the new exchange
    // counts.
    if (auto* choice = FestivalHeroSelectFrame::m_pThis.Shown()) choice->Close(false);
    _select(m_festival);
}

void FestivalFrame::RespFestivalInfo() {
    // The choice belongs to an offer that may have gone with its festival. The rebuilt tabs end in
    // a click on one of them, so heroes chosen so far are forgotten, too.
    if (auto* choice = FestivalHeroSelectFrame::m_pThis.Shown()) choice->Close(false);
    _listTabs();
}

// ---- offers

FestivalFrame::E_Status FestivalFrame::_statusOf(const FestivalOffer& offer) const {
    const MSG_RESP_FESTIVAL_INFO* info = festivals().GetFestivalInfo(m_festival);
    // A limit of 0 means no limit. The limit is tested before the costs, so an offer with limit 3
    // and 3 exchanges is taken even if the player could not pay for it.
    if (offer.limit && festivals().GetFestivalExchangeNum(m_festival, offer.id) >= offer.limit) return Offer_Taken;
    // Only goods are counted here; whether heroes are chosen is up to _isReady. An offer without
    // such costs passes, because all_of is true for an empty list.
    const bool isEnough = std::ranges::all_of(offer.Costs(info && info->TakesHeroes()), PlayerFestival::IsEnoughCoin);
    return isEnough ? Offer_Open : Offer_TooDear;
}

// Offers that can be taken come first, used up offers last.
void FestivalFrame::_refresh() {
    const MSG_RESP_FESTIVAL_INFO* info = festivals().GetFestivalInfo(m_festival);
    if (!info) return;
    std::vector<std::pair<int, u16>> order;
    for (const FestivalOffer offer : info->offers()) {
        const E_Status status = _statusOf(offer);
        // Where heroes are taken, an offer that is too dear sorts like an open one, so that only
        // used up offers move.
        order.emplace_back(info->TakesHeroes() && status != Offer_Taken ? Offer_Open : status, offer.id);
    }
    // Sorts by status and then by id, and relies on the order of the values in E_Status. If 5 is
    // too dear, 7 is taken and 9 is open, goods come as 9, 5, 7, and offers for heroes as 5, 9, 7.
    std::ranges::sort(order);
    std::vector<u16> ids;
    for (const auto& [status, id] : order) ids.push_back(id);
    auto& list = info->TakesHeroes() ? m_heroOffers : m_goodsOffers;
    // An unchanged number of offers counts as the same list, as after the choice of a hero. It has
    // to be compared before the ids are moved into the list.
    const bool keepsPlace = int(ids.size()) == list.Count();
    list.BindItemDatas(std::move(ids), keepsPlace);
}

// Tells whether the player has made the choices an offer needs, not whether it can be paid. Offers
// for goods need none, so the festival's existence is enough. Where heroes are taken, each place
// needs one: an offer for two heroes with one chosen is not ready, and an offer that names no hero
// never is.
bool FestivalFrame::_isReady(const FestivalOffer& offer) const {
    const MSG_RESP_FESTIVAL_INFO* info = festivals().GetFestivalInfo(m_festival);
    if (!info || !info->TakesHeroes()) return info;
    for (size_t n = 0; n < offer.Heroes().size(); ++n)
        if (!_chosen(offer.id, n)) return false;
    return !offer.Heroes().empty();
}

void FestivalFrame::_fillOffer(D_Canvas& row, const FestivalOffer& offer) {
    const bool isReady = _statusOf(offer) == Offer_Open && _isReady(offer);
    D_Control* alone = row.GetControl("ExchangeBtn.Label1");  // stands in the middle, as no number is below it
    WriteTexts(row, {{"ExchangeBtn.Label", Phrase::Exchange}, {"ExchangeBtn.Label1", Phrase::Exchange}});
    // With a limit, Label stands above the count. Without one, Label1 takes over, but a layout
    // that lacks Label1 keeps Label, so that the button still has a text.
    row.Visible({{"ExchangeBtn.Label", offer.limit || !alone}, {"ExchangeBtn.NumLabel", offer.limit}});
    if (alone) alone->setVisible(!offer.limit);
    row.Text("ExchangeBtn.NumLabel", "%d/%d", festivals().GetFestivalExchangeNum(m_festival, offer.id),
             int{offer.limit});
    // Only the picture turns grey. The click is set in either case, so that _exchange can tell the
    // player what is missing.
    row.Grey("ExchangeBtn.Image", !isReady);
    const char* arrow = row.GetControl("Canvas.CanvasArrow.Image") ? "Canvas.CanvasArrow.Image" : "ImageArrow";
    row.Image(arrow, isReady ? "ui/res/arrow_right.png" : "ui/res/arrow_right_r.png");
    // The id is copied because the offer is a local of the calling method and is gone by the time
    // of the click.
    row.Click(
        "ExchangeBtn", [this, id = u16{offer.id}] { _exchange(id); }, Audio_None);
}

void FestivalFrame::_fillGoods(D_Canvas& row, u16 id) {
    // Cells 1 to 3 are for costs and cells 4 to 6 for rewards, while n counts from 0. Two costs
    // and one reward show cells 1, 2 and 4.
    constexpr size_t Cells = 6, FirstReward = 3;
    constexpr float Gap = 24;
    const std::optional<FestivalOffer> offer = festivals().GetFestivalExchange(m_festival, id);
    // The list keeps only ids, so an offer may be gone when its row is filled; the row is then
    // left as it is.
    if (!offer) return;
    const std::vector<TypeResInfoBig> costs = offer->Costs(false), rewards = offer->Rewards();
    for (size_t n = 0; n < Cells; ++n) {
        auto* cell = row.Get<D_ItemNewCanvas>(FormatText("Canvas.ItemNewCanvas%d", {n + 1}));
        if (!cell) continue;
        const bool isReward = n >= FirstReward && n - FirstReward < rewards.size();
        cell->setVisible(isReward || n < costs.size());
        if (isReward)
            cell->SetTypeResInfoBig(rewards[n - FirstReward]);
        else if (n < costs.size())
            cell->SetTypeResInfoBig(costs[n], true, 0, true);
    }
    PlaceRow(row.Get<D_Canvas>("Canvas"), Gap);
    _fillOffer(row, *offer);
}

// ---- offers that take heroes

static void showGoods(D_Canvas& place, const std::vector<TypeResInfoBig>& goods, bool isReward) {
    place.setVisible(true);
    // A place holds both a hero's head and goods, and one of them is visible at a time. _fillHero
    // sets the two the other way round.
    place.Visible({{"HeroCanvs", false}, {"ItemCanvas", true}});
    place.ForEach("ItemCanvas.Item_%d", 1, 4, [&](D_Canvas& slot, int n) {
        const bool isUsed = size_t(n) <= goods.size();
        D_Control* empty = slot.GetControl("Image");  // some layouts draw an empty place, too
        // With two goods, slots 3 and 4 remain visible only if the layout has a picture for an
        // empty place.
        slot.setVisible(isUsed || empty);
        if (empty) slot.Visible({{"Image", !isUsed}, {"ItemNewCanvas", isUsed}});
        if (auto* cell = isUsed ? slot.Get<D_ItemNewCanvas>("ItemNewCanvas") : nullptr)
            cell->SetTypeResInfoBig(goods[n - 1], true, 0, !isReward);
    });
}

// An offer for a single hero shows in the second place what else it costs.
void FestivalFrame::_fillHeroes(D_Canvas& row, u16 id) {
    const std::optional<FestivalOffer> offer = festivals().GetFestivalExchange(m_festival, id);
    if (!offer) return;
    const size_t heroes = offer->Heroes().size();
    row.ForEach("ItemCanvas%d", 1, 2, [&](D_Canvas& place, int number) {
        const auto n = size_t(number - 1);
        // Heroes fill the places from the first on, and the other costs follow in the next one.
        // Two heroes leave no place for costs; an offer without heroes shows its costs in the
        // first place and hides the second.
        place.setVisible(n <= heroes);
        if (n < heroes) _fillHero(place, *offer, n);
        if (n == heroes) showGoods(place, offer->Costs(true), false);
    });
    showGoods(*row.Get<D_Canvas>("ItemCanvas3"), offer->Rewards(), true);
    _fillOffer(row, *offer);
}

// showHero and showWish fill a hero's head, and return the level of his skill, if he has one.
static std::optional<int> showHero(D_HeroNewCanvas& head, Hero& hero) {
    // A hero who does not fight has no skill to show, and the caller then hides the level.
    const T_SkillInfo* skill = hero.info->UnFight ? nullptr : StaticDB::GetSkillInfo(hero.GetSkillId());
    head.SetHero(&hero);
    head.ShowSkill(skill);
    return skill ? std::optional(int{skill->Lvl}) : std::nullopt;
}

static std::optional<int> showWish(D_HeroNewCanvas& head, const FestivalHeroInfo& wish, bool byQuality) {
    constexpr u8 Any = 5;
    // A wish by quality names no particular hero, so the head is made from the wish's own figures.
    // Otherwise stars and awakening come from the wanted hero's table row, and only the levels
    // come from the wish.
    if (byQuality) {
        head.SetUnknown(u8(wish.Quality()), wish.level, u8(wish.Stars()), u8(wish.Awake()), true);
        return int{wish.skillLevel};
    }
    const T_HeroInfo* wanted = StaticDB::GetHeroInfo(wish.code);
    if (!wanted) return {};
    const T_SkillInfo* skill = wanted->UnFight ? nullptr : StaticDB::GetSkillInfo(wanted->Skill1, wish.skillLevel);
    head.SetUnknown(Any, wish.level, wanted->Star, wanted->Awake, true);
    head.SetHeroIconImage(GetHeroHeadIcon(*wanted));
    if (skill) head.Image("CanvasTalent.Image", "icon/skillnew/%s.png", skill->Icon.data());
    return skill ? std::optional(int{skill->Lvl}) : std::nullopt;
}

void FestivalFrame::_fillHero(D_Canvas& place, const FestivalOffer& offer, size_t n) {
    // The festival has to exist here, as the result is not tested; _fillHeroes calls this only
    // after it has found the offer in that festival.
    const bool byQuality = festivals().GetFestivalInfo(m_festival)->GoesByQuality();
    const bool isTaken = _statusOf(offer) == Offer_Taken;
    auto& head = *place.Get<D_HeroNewCanvas>("HeroCanvs.HeroNewCanvas");
    Hero* hero = _chosen(offer.id, n);
    const std::optional<int> skill = hero ? showHero(head, *hero) : showWish(head, offer.Heroes()[n], byQuality);
    // The sign for a change needs an offer that is not used up and at least one fitting hero, not
    // counting the one in the other place.
    place.Visible({{"HeroCanvs", true},
                   {"ItemCanvas", false},
                   {"HeroCanvs.SelImg", hero},
                   {"HeroCanvs.ChangeImg", !isTaken && !_candidates(offer, n).empty()},
                   {"HeroCanvs.SLvlLabel", skill.has_value()}});
    if (D_Control* sign = place.GetControl("HeroCanvs.Skill")) sign->setVisible(skill.has_value());
    place.TextId("HeroCanvs.SLvlLabel", Phrase::ShortLevel, skill.value_or(0));
    place.Click("HeroCanvs", [this, id = u16{offer.id}, n] { _choose(id, n); });
    place.Get("HeroCanvs")->SetTouchEnable(!isTaken);
}

Hero* FestivalFrame::_chosen(u16 offer, size_t n) const {
    // Heroes are kept for one offer only: while m_offer is 5, offer 7 has nobody, whatever
    // m_heroes holds. The hero is looked up by id each time, so no pointer to him has to stay
    // valid between calls. n must be 0 or 1.
    return offer == m_offer && m_heroes[n] ? GetMainPlayer()->GetHeroById(m_heroes[n]) : nullptr;
}

static bool meets(Hero& hero, const FestivalHeroInfo& wish, bool byQuality) {
    constexpr int Awakening = 1000;  // weighs more than any level
    const T_HeroInfo* wanted = byQuality ? nullptr : StaticDB::GetHeroInfo(wish.code);
    // By quality, any hero of exactly that quality fits. Otherwise the Mark has to equal that of
    // the wanted hero, and a code without a table row fits nobody.
    if (byQuality ? hero.info->Quality != wish.Quality() : !wanted || hero.info->Mark != wanted->Mark) return false;
    const int awake = wanted ? wanted->Awake : wish.Awake();
    // Compares awakening first and level second in one number. A wish for level 50 at awakening 1
    // needs 1050: a hero of level 60 without awakening has 60 and fails, while level 1 at
    // awakening 2 has 2001 and passes. The skill level and IsCanDevour must agree as well.
    return hero.level + Awakening * hero.info->Awake >= wish.level + Awakening * awake &&
           hero.GetSkillLvlAll() >= wish.skillLevel && my<Player_HeroGrowth>()->IsCanDevour(&hero);
}

std::vector<i32> FestivalFrame::_candidates(const FestivalOffer& offer, size_t n) const {
    const MSG_RESP_FESTIVAL_INFO* info = festivals().GetFestivalInfo(m_festival);
    const FestivalHeroInfo wish = offer.Heroes()[n];
    // With places 0 and 1, 1 - n is the other one, and its hero must not be given up twice. For a
    // single hero the other place is empty, so nobody is left out.
    const Hero* other = _chosen(offer.id, 1 - n);
    std::vector<Hero*> heroes;
    // The info is tested before meets, which reads it unchecked. A hero already chosen for this
    // place stays among the candidates, so that he can be shown as chosen.
    for (const auto& [id, hero] : GetMainPlayer()->GetHeroList())
        if (hero != other && hero->info && meets(*hero, wish, info->GoesByQuality())) heroes.push_back(hero);
    std::ranges::stable_sort(heroes, SortUnFightHero);
    std::vector<i32> ids;
    for (const Hero* hero : heroes) ids.push_back(i32(hero->id));
    return ids;
}

void FestivalFrame::_choose(u16 id, size_t n) {
    const std::optional<FestivalOffer> offer = festivals().GetFestivalExchange(m_festival, id);
    if (!offer || n >= offer->Heroes().size()) return;
    // Moving from offer 5 to offer 7 stores 7 and empties both places. The rows are filled again
    // so that offer 5 no longer shows its heroes.
    if (std::exchange(m_offer, id) != id) {
        m_heroes = {};
        _refresh();
    }
    // SetHeroSelect is given only the hero, so the place has to be remembered until the choice
    // comes back.
    m_place = n;
    const Hero* chosen = _chosen(id, n);
    SetPopFrame(FestivalHeroSelectFrame::m_pThis);
    FestivalHeroSelectFrame::m_pThis->Show(_candidates(*offer, n), chosen ? int(chosen->id) : 0,
                                           festivals().GetFestivalInfo(m_festival)->GoesByQuality());
}

void FestivalFrame::SetHeroSelect(int hero) {
    // Relies on _choose having set m_offer and m_place. All rows are filled again, because the
    // choice changes the button and also the candidates for the other place.
    m_heroes[m_place] = hero;
    _refresh();
}

// ---- an exchange

void FestivalFrame::_exchange(u16 id) {
    enum { TooLittle = 2204, LimitReached = 2205, NobodyChosen = 2212, FullOfThat = 1947 };
    const std::optional<FestivalOffer> offer = festivals().GetFestivalExchange(m_festival, id);
    if (!offer) return;
    const E_Status status = _statusOf(*offer);
    // Goods may have changed since the row was filled, so the status is worked out anew. The first
    // reason that applies ends the exchange: used up, too dear, nobody chosen, no room.
    if (Refuse(status == Offer_Taken, LimitReached) || Refuse(status == Offer_TooDear, TooLittle)) return;
    if (Refuse(!_isReady(*offer), NobodyChosen) || !PlayerFestival::HasRoom(offer->Rewards(), FullOfThat)) return;
    // _isReady has made sure that m_heroes belongs to this offer. The ids travel with the
    // question, and the second is 0 if the offer takes a single hero.
    if (festivals().GetFestivalInfo(m_festival)->TakesHeroes())
        AlertFrame::m_pThis->Show(Alert_FestivalExchange, {id, m_heroes[0], m_heroes[1]}, this);
    else
        FestExchangePopFrame::m_pThis->Show(this, id);
}

void FestivalFrame::DoRequestFestivalExchange(u16 offer, i32 first, i32 second) {
    std::vector<i32> heroes{first, second};
    // Zero stands for nobody and must not be sent as a hero: 12 and 0 become a list with 12 alone.
    std::erase(heroes, 0);
    festivals().MyRequestFestivalExchange(m_festival, offer, 1, heroes);
}
