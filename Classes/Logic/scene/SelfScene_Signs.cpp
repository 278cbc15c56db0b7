// Signs that something is ready: over the buildings that lead to a feature, and over places of the map.
#include "Classes/DBC/StaticDB_Building.h"
#include "Classes/DBC/StaticDB_Hero.h"
#include "Classes/DBC/StaticDB_HeroTrain.h"
#include "Classes/Logic/CampDungeon/Player_Camp.h"
#include "Classes/Logic/City/Building.h"
#include "Classes/Logic/City/BuildingBase.h"
#include "Classes/Logic/Game/GameLogic.h"
#include "Classes/Logic/Hero/Hero.h"
#include "Classes/Logic/Hero/Player_HeroGrowth.h"
#include "Classes/Logic/Hero/Player_HeroInfinite.h"
#include "Classes/Logic/Hero/Player_HeroPools.h"
#include "Classes/Logic/Hero/Player_HeroRecruit.h"
#include "Classes/Logic/Hero/Player_HeroTalent.h"
#include "Classes/Logic/Hero/Player_HeroTrain.h"
#include "Classes/Logic/Hero/Player_Holy.h"
#include "Classes/Logic/Hero/Player_Pet.h"
#include "Classes/Logic/Player/PlayerBase.h"
#include "Classes/Logic/Player/Player_Power.h"
#include "Classes/Logic/Task/Player_Achievements.h"
#include "Classes/Logic/Tools/Tool_Hero.h"
#include "Classes/Logic/scene/Bubble.h"
#include "Classes/Logic/scene/SelfScene.h"
#include "Classes/Net/NetCenter/HeroRecruitHandler.h"
#include "Classes/UI/CampDungeon/CampDungeonDailyFrame.h"
#include "Classes/UI/Hero/HeroMainFrame.h"
#include "Classes/UI/HeroRecruit/HeroRecruitNew2Frame.h"
#include "Classes/UI/HeroRecruit/HeroRecruitNewFrame.h"
#include "Classes/UI/HeroTalent/HeroTalentFrame.h"
#include "Classes/UI/Pet/PetHatcheryFrame.h"
#include "Classes/UI/Pet/Pet_GashaponFrame.h"
#include "Classes/UI/Relics/HolyCardFrame.h"
#include "Classes/UI/Relics/HolyLotteryFrame.h"
#include "Classes/UI/Smithy/EquipExtraFrame.h"
#include "Classes/UI/Smithy/EquipStorageFrame.h"
#include "Classes/UI/Task/TaskCollectionFrame.h"
#include "uitoolkit/D_Canvas.h"

using engine::Point;

// The node for the building's sign; null: no sign can be shown now.
static INode* signedNode(const Building* building) {
    // A result that isn't null proves that the building and its info exist, so callers use both
    // without a test of their own once they have checked the node.
    const bool isHome = GameLogic::m_pThis->GetState() == State_HomeCity;
    return isHome && building && building->info ? building->node : nullptr;
}

// ---- the Hall of Names: one sign after the other, each only once

struct AltarSign {
    // Marks the sign as seen. Entries with the same state are seen together: after a tap on one of
    // the three with 7, none of them shows again while the state stays in m_seenAltarStates.
    int state;
    const char* picture;
    bool (*applies)();
    void (*open)();
};

namespace {

// The tab is a template argument because the table holds plain function pointers, which can't
// carry a value of their own.
template <E_HeroFrameRecruitNewTab Tab>
void showHall() {
    HeroRecruitNewFrame::m_pThis->Show(Tab);
}

// Opens the talents of the best hero who can fight
void showTalents() {
    std::vector<Hero*> heroes;
    for (const auto& [id, hero] : GetMainPlayer()->GetHeroList())
        if (hero->info && !hero->info->UnFight) heroes.push_back(hero);
    // On an empty list min_element returns the end, which must not be dereferenced.
    if (heroes.empty()) return;
    // SortHero puts the better hero first, so the best one is the minimum.
    Hero* best = *std::ranges::min_element(heroes, SortHero);
    HeroMainFrame::m_pThis->Show(best, Refresh_Talent, MainTab_Basics);
    HeroTalentFrame::m_pThis->Show(best, true);
}

void showExtraction() { HeroRecruitNew2Frame::m_pThis->Show(Recruit_Extraction); }

template <u8 Consumable>
bool isExtracting() {
    // The activity is asked about first. As all three entries compare the same consumable, at most
    // one of them applies at a time.
    auto* pools = my<Player_HeroPools>();
    return pools->IsHeroExtraActivity() && pools->GetHeroExtraAtion().consumable == Consumable;
}

bool isUIOpen(GameFeatureUIType feature) { return Player_Power::m_pThis->CheckFeatureUIOpen(feature, false); }

// The order of the entries is their priority; the state numbers play no part in it. While an
// extraction runs and a free recruit is also there, the sign of state 7 shows first, and that of
// state 2 follows once 7 has been seen, if nothing between them applies.
const AltarSign AltarSigns[] = {
    {7, "ui/res/HeroExtract/hero_extra_activity_consume_tip.png", isExtracting<0>, showExtraction},
    {7, "ui/res/HeroExtract/hero_extra_activity_consume_tip2.png", isExtracting<1>, showExtraction},
    {7, "ui/res/HeroExtract/hero_extra_activity_consume_tip3.png", isExtracting<2>, showExtraction},
    {1, "ui/res/heroRecurit/icon.png",
     [] { return my<Player_HeroInfinite>()->GetHeroInfiniteTime() > 0 && isUIOpen(Entry_EndlessDraws); },
     showHall<Recruit_Infinite>},
    {2, "ui/res/main/bookBtn_bg.png", [] { return my<Player_HeroRecruit>()->IsHeroRecruitFree(); },
     showHall<Recruit_Credit>},
    {3, "ui/res/main/RefreshTalent.png", [] { return my<Player_HeroTalent>()->IsHeroRefreshTalentFree(); },
     showTalents},
    {4, "ui/res/main/LimitHeroRecruit.png",
     [] { return my<Player_HeroPools>()->IsHeroRecruitLimit() && isUIOpen(Entry_LimitedDraws); },
     showHall<Recruit_Limited>},
    {6, "ui/res/main/ads_reward.png", [] { return my<Player_HeroRecruit>()->IsAdsHeroNumFlag(); },
     showHall<Recruit_Credit>},
};

}  // namespace

const AltarSign* SelfScene::_altarSign() const {
    // States already seen are skipped before applies() is called. The result points into the
    // constant table, so it stays valid after later updates.
    for (const AltarSign& sign : AltarSigns)
        if (!m_seenAltarStates.contains(sign.state) && sign.applies()) return &sign;
    return nullptr;
}

void SelfScene::UpdateHeroAltar() {
    constexpr int Promote = 1805;
    const Building* altar = GetMainPlayer()->GetBuildingByType(Building_HeroAltar);
    INode* node = signedNode(altar);
    if (!node) return;
    // Work that can be finished for free clears the altar's own sign.
    const AltarSign* sign = altar->freeFinish ? nullptr : _altarSign();
    // The promotion tip has the lowest rank: it needs an idle altar without any sign. Both calls
    // below are made each time, so that whichever no longer holds is given an empty picture or
    // false.
    const bool isQuiet = !sign && !altar->freeFinish && altar->idle;
    _showTip(node, Bubble_Promotion, Promote, isQuiet && my<Player_HeroGrowth>()->GetCanPromotion());
    Bubble::ShowIcon(node, {Bubble_Collect, {80, 80}, 25, {this, &SelfScene::_onImgCollectClick}, false},
                     sign ? sign->picture : "", altar->id);
}

void SelfScene::_openAltar() {
    // The sign is chosen anew at the tap, and may be gone by then.
    const AltarSign* sign = _altarSign();
    if (!sign) return;
    // The state has to be in the set before the update, or UpdateHeroAltar would choose the same
    // sign again instead of the next one.
    m_seenAltarStates.insert(sign->state);
    UpdateHeroAltar();
    sign->open();
}

// ---- the training camp: a hero can be taken

static void frameHero(D_Canvas& bubble) {
    auto* frame = engine::autorelease(new D_Image(int(61 * NodeScale::base), int(62 * NodeScale::base)));
    frame->SetSizeMode(Size_Fit);
    frame->SetImage("ui/res/head_bk.png");
    // Centred across the bubble by halving the width that is left over.
    frame->setPosition((bubble._width() - frame->_width()) / 2, int(38 * NodeScale::base));
    bubble.Append(frame, "Frame");
}

void SelfScene::UpdateTrainingCampHeroSynthesis() {
    constexpr const char* Qualities[] = {"ui/res/Convert/blue.png", "ui/res/Convert/purple.png",
                                         "ui/res/Convert/orange.png"};
    const Building* camp = GetMainPlayer()->GetBuildingByType(Building_TrainingCamp);
    INode* node = signedNode(camp);
    if (!node || !Player_Power::m_pThis->IsFeatureOpen(Feature_HeroTraining)) return;
    // Stays empty unless a hero is ready. The last line of the method tests its first character:
    // with a picture the Bubble_Full sign is hidden, otherwise UpdateTraining takes over.
    const char* picture = "";
    // Places with seconds left are still training and are passed over. The loop doesn't stop at
    // the first hit, so the last finished place decides the picture. Quality 0 gives blue and 1
    // purple; a quality of 5 is cut to index 2, orange.
    for (const auto& [place, seconds] : my<Player_HeroTrain>()->GetHeroTrains())
        if (const T_HeroTrain* info = seconds ? nullptr : StaticDB::GetHeroTrain(place))
            picture = Qualities[std::min<size_t>(info->HeroCondition.quality, std::size(Qualities) - 1)];
    const Bubble::Icon icon{Bubble_Synthesis,      {41, 41}, 55, {this, &SelfScene::_onImgCollectClick}, true,
                            2 * NodeScale::inverse};
    D_Canvas* bubble = Bubble::ShowIcon(node, icon, picture, camp->id);
    // The bubble may be one from an earlier update that already has its frame, so the name "Frame"
    // is looked up to keep from adding a second one.
    if (bubble && !bubble->GetControl("Frame")) frameHero(*bubble);
    *picture ? Bubble::Hide(node, Bubble_Full) : UpdateTraining();
}

// ---- the smithy: the most urgent sign

enum E_SmithySign { Smithy_Nothing, Smithy_Rebate, Smithy_Task, Smithy_Cast, Smithy_Draw };

// The order of the tests is the urgency. With a rebate and a finished task at once only the rebate
// is reported; the task comes up at an update after the rebate has gone.
static E_SmithySign smithySign() {
    if (Player_Holy::m_pThis->IsHolyCardRebate()) return Smithy_Rebate;
    if (EquipStorageFrame::m_pThis->IsSmithyTaskDone()) return Smithy_Task;
    if (EquipExtraFrame::m_pThis->GetIsFree()) return Smithy_Cast;
    const bool canDraw = Player_Power::m_pThis->IsFeatureOpen(Feature_Relics) && Player_Holy::m_pThis->HasFreeDraw();
    return canDraw ? Smithy_Draw : Smithy_Nothing;
}

void SelfScene::UpDateSmithyTask() {
    constexpr int BehindTheBar = 10;  // the bar of a smithy at work
    // Indexed by E_SmithySign, so both must keep the same order. The empty first entry belongs to
    // Smithy_Nothing.
    constexpr const char* Pictures[] = {"", "ui/res/Holy/w.png", "ui/res/main/equip2.png", "ui/res/main/equip3.png",
                                        "ui/res/Holy/sd.png"};
    const Building* smithy = GetMainPlayer()->GetSmithyBuilding();
    INode* node = signedNode(smithy);
    if (!node) return;
    D_Canvas* bubble =
        Bubble::ShowIcon(node, {Bubble_Smithy, {75, 75}, 28, {this, &SelfScene::_onImgSmithyTaskClick}, false},
                         smithy->freeFinish ? "" : Pictures[smithySign()], smithy->id);
    if (bubble) bubble->setZ(BehindTheBar);
}

void SelfScene::_onImgSmithyTaskClick(D_Control*) {
    if (!GetMap()->isVisible()) return;
    // The state is worked out again instead of being remembered from the picture, so the tap opens
    // what is most urgent now, and nothing if the reason has passed.
    switch (smithySign()) {
        case Smithy_Rebate:
            return HolyCardFrame::m_pThis->Show(true);
        case Smithy_Task:
            return EquipStorageFrame::m_pThis->Show(EquipStorage_Tasks, true);
        case Smithy_Cast:
            return EquipExtraFrame::m_pThis->Show();
        case Smithy_Draw:
            return HolyLotteryFrame::m_pThis->Show();
        case Smithy_Nothing:
            return;
    }
}

// ---- the city centre: achievements

void SelfScene::UpdateCityCenterTip() {
    const Building* center = GetMainPlayer()->GetCityCenter();
    INode* node = signedNode(center);
    if (!node) return;
    // The old flag is removed first, for two reasons: the return below then leaves no flag behind,
    // and the raise at the end, which adds to the present height, starts from a new flag each
    // time.
    if (D_Canvas* before = Bubble::Find(node, Bubble_Achievements)) node->RemoveTip(before);
    if (!Player_Achievements::m_pThis->GetAchievementsGainNum() || center->freeFinish) return;
    D_Canvas* flag =
        Bubble::ShowIcon(node, {Bubble_Achievements, {76, 76}, 32, {this, &SelfScene::_onImgCityCenterEventClick}},
                         "ui/res/main/flag.png", center->id);
    // A building at work has a bar that the flag must clear. The flag is scaled along with its
    // node, so the distance is divided by that scale: at 0.5 it adds twice AboveTheBar, which
    // shows as AboveTheBar.
    if (!center->idle) flag->setPositionY(flag->getPositionY() + Bubble::AboveTheBar / node->getScale());
}

void SelfScene::_onImgCityCenterEventClick(D_Control*) {
    constexpr int Achievements = 1;
    if (GetMap()->isVisible()) TaskCollectionFrame::m_pThis->RefreshCollection(Achievements);
}

// ---- the pet house: an egg to draw, or one that has hatched

void SelfScene::UpdatePetHouse() {
    constexpr int Hatched = 3;
    const Building* house = GetMainPlayer()->GetBuildingByType(Building_PetHouse);
    // While the house is at work the node is taken as null, and both its picture and its sign stay
    // untouched.
    INode* node = house && house->idle ? signedNode(house) : nullptr;
    if (!node) return;
    const bool isReady = Player_Pet::m_pThis->GetHatchSlotStatus(0) == Hatched;
    const bool canDraw = Player_Pet::m_pThis->GetGashaponDraws();
    // The house plays status 1 when the first slot has hatched, otherwise 0, even if the sign
    // below is for a draw.
    node->Play(isReady);
    // A draw comes before a hatched egg. canDraw is also the sign's tag: as a bool it is 1 for any
    // number of draws, so the click opens the frame that belongs to the picture shown.
    D_Canvas* sign = Bubble::ShowIcon(node, {Bubble_Collect, {66, 75}, 28, {this, &SelfScene::_onImgPetHouseClick}},
                                      canDraw   ? "ui/res/Pet/b_egg0.png"
                                      : isReady ? "ui/res/main/pet_openEgg.png"
                                                : "",
                                      canDraw);
    // The scale is set in both cases, as a sign that is used again could still have that of the
    // other picture.
    if (sign) sign->Get("CollectImg")->setScale(canDraw ? 1 : 1.3f);
}

void SelfScene::_onImgPetHouseClick(D_Control* sign) {
    if (!GetMap()->isVisible()) return;
    // Goes by the tag from the last update and doesn't ask for the state again.
    sign->getTag() ? Pet_GashaponFrame::m_pThis->Show() : PetHatcheryFrame::m_pThis->Show();
}

// ---- the camp of the heroes: its daily reward

void SelfScene::UpdateHeroCampBuilding() {
    const Building* camp = GetMainPlayer()->GetBuildingByBaseId(Base_HeroCamp);
    INode* node = signedNode(camp);
    // The camp is found by its base id, so its subtype is checked as well; info can be read
    // because the node isn't null.
    if (!node || camp->info->SubType != Building_HeroCamp) return;
    Bubble::ShowIcon(node, {Bubble_Collect, {64, 64}, 32, {this, &SelfScene::_onImgHeroCampCollectClick}},
                     Player_Camp::m_pThis->GetDailyRewardRes(), camp->id);
}

void SelfScene::_onImgHeroCampCollectClick(D_Control*) {
    // The reward may have been collected since the sign was drawn, so it is asked for again.
    if (GetMap()->isVisible() && !Player_Camp::m_pThis->GetDailyRewardRes().empty())
        CampDungeonDailyFrame::m_pThis->Show();
}

// ---- places of the map whose looks show their news

static D_Canvas* makeDialSign(INode* dial) {
    const int width = int(75 * NodeScale::base), height = int(55 * NodeScale::base);
    const auto picture = [&](const char* file) {
        auto* image = engine::autorelease(new D_Image(width, height));
        image->SetSizeMode(Size_Stretch);
        image->SetImage(file);
        return image;
    };
    D_Image *ground = picture("ui/res/collect_bkg.png.pvr.ccz"), *reward = picture("ui/res/ads_reward.png");
    // With the anchor at the bottom edge, the stretch by 1.5 makes the ground grow upwards only.
    ground->setAnchor({0.5f, 0});
    ground->setScaleY(1.5f);
    reward->setPositionY(10);
    ground->addChild(reward, 1);
    auto* sign = engine::autorelease(new D_Canvas(width, height));
    sign->Append(ground, "ImgBkg");
    dial->AddTip(sign);
    // SetDialNodeStatus looks for the sign under this value; without it the sign wouldn't be found
    // and another would be made.
    sign->setTag(Bubble_Full);
    // The shift is relative to the place the sign has after AddTip, so it has to come after that
    // call.
    sign->setPosition(sign->getPosition() - Point(20, 60) * NodeScale::inverse);
    return sign;
}

void SelfScene::SetDialNodeStatus(int status) {
    constexpr int Dial = 14, HasReward = 2;
    INode* dial = GetMap() ? GetMap()->GetMapNode(Dial) : nullptr;
    // An unchanged status needs no work, except for the reward: there the sign is brought up again
    // each time.
    if (!dial || (status != HasReward && dial->statusId == status)) return;
    if (status != HasReward) {
        dial->Play(status);
        return Bubble::Hide(dial, Bubble_Full);
    }
    // Play isn't called here, so the status is noted by hand. Going from 0 to 2 keeps the picture
    // of 0; a later 0 then differs from the noted 2 and gets through the test above to hide the
    // sign.
    dial->statusId = status;  // the dial's picture doesn't change
    D_Canvas* sign = Bubble::Find(dial, Bubble_Full);
    Bubble::Show(sign ? sign : makeDialSign(dial));
}

void SelfScene::SetBulletinBoardStatus(int status) {
    constexpr int Board = 12, Quiet = 4, HasNews = 3, NewsText = 40095;
    INode* board = GetMap() ? GetMap()->GetMapNode(Board) : nullptr;
    if (!board || board->statusId == status) return;
    // A negative status has no picture of its own: what is playing is stopped and the quiet one is
    // played instead.
    if (status < 0) {
        board->stop();
        return board->Play(Quiet);
    }
    board->Play(status);
    const Point beside = board->GetTipPoint() + Point(125, 50) * NodeScale::inverse;
    // Called for every status from 0 up, so that a change from 3 to another one passes false for
    // the news tip.
    _showTip(board, Bubble_Full, NewsText, status == HasNews, beside);
}

void SelfScene::SetFestivalNodeStatus(bool show) {
    constexpr int Festival = 150;
    INode* festival = GetMap() ? GetMap()->GetMapNode(Festival) : nullptr;
    if (!festival) return;
    // Both flags are set together and are opposites: a hidden festival is also frozen.
    festival->mapFrozen = !show;
    festival->setVisible(show);
}
