/*
 * Shows a chapter's map with its towers and paths, the rewards of the chosen stage, and the
 * chapter's chests. m_chapter and m_selected decide what is shown: Refresh(true) chooses a stage,
 * draws the map, scrolls to the tower and fills in the rewards, while Refresh(false) renews only
 * the title, the chests and the time. Towers and path points are modelled on two hidden templates
 * and kept under names made from stage ids, until another chapter is drawn. A first click on a
 * tower selects it, and a second one attacks.
 */
#include "Classes/UI/Campaign/DungenMapNewFrame.h"

#include <cmath>

#include "Classes/DBC/GetTextInfo.h"
#include "Classes/DBC/Phrase.h"
#include "Classes/DBC/StaticDB_Dungen.h"
#include "Classes/Logic/Game/StepManager.h"
#include "Classes/Logic/Player/OpenPrivilege.h"
#include "Classes/Logic/Player/PlayerBase.h"
#include "Classes/Logic/Player/PlayerEvents.h"
#include "Classes/Logic/Player/Player_Res.h"
#include "Classes/Logic/Tools/ToastFor.h"
#include "Classes/Logic/Tools/Tool_Layout.h"
#include "Classes/Net/NetCenter/DungenHandler.h"
#include "Classes/UI/Bag/ItemInfoPopFrame.h"
#include "Classes/UI/Battle/BattleFrame.h"
#include "Classes/UI/Battle/BattleReportFrame.h"
#include "Classes/UI/Campaign/Campaign.h"
#include "Classes/UI/Common/Cells/D_ItemNewCanvas.h"
#include "Classes/UI/Common/FrameManager.h"
#include "Classes/UI/Hero/HeroNewSiteFrame.h"
#include "Classes/UI/Hero/HeroTeamSettingForm.h"
#include "Classes/UI/Payment/PayType.h"
#include "engine/Director.h"
#include "localdata/UserLocalData.h"
#include "platform/OfferWall.h"
#include "uitoolkit/D_Frame.h"
#include "uitoolkit/D_Image.h"
#include "uitoolkit/D_Label.h"
#include "uitoolkit/D_ProgressEx.h"
#include "uitoolkit/D_ScrollViewEx.h"

using namespace engine;

constexpr const char* Attempts = "CanvasTimes";
constexpr int Chests = 3;
constexpr u16 Chosen = 724, Claimable = 310;  // effects

// Turns the marker NeverPassed into 0, so that callers can compare with 0 and 3 directly.
static u8 starsOf(u16 stage) {
    const u8 stars = GetMainPlayer()->GetDungensStar(stage);
    return stars == PlayerBase::NeverPassed ? 0 : stars;
}

void DungenMapNewFrame::_initUI() {
    constexpr float Screens = 3.0666666f;  // width of the map, in screens
    m_towers = GetRoot() ? Get<D_Canvas>("#CanvasTowers") : nullptr;
    if (!m_towers) return;
    m_view = Get<D_ScrollViewEx>("CanvasMap.ScrollView");
    // The width comes from the window's height: at a height of 750 the map is about 2300 wide.
    const Size size(Director::instance()->getWinSize().height * Screens, float(m_towers->_height()));
    m_view->setContentSize(size);
    // If the towers' canvas is the scroll view's own content, it already has its size from the
    // line above.
    if (D_Canvas* ground = m_towers->GetCanvas(); ground != m_view->GetContent()) ground->setContentSize(size);
    m_towers->setContentSize(size);
    m_view->SetBounceType(Bounce_Always);
    m_pointTemplate = Get<D_Image>("CanvasMap.ImageLine");
    m_towerTemplate = Get<D_Canvas>("CanvasMap.CanvasTower");
    Visible({{"CanvasMap.ImageLine", false}, {"CanvasMap.CanvasTower", false}});

    Click("ButtonClose", [this] { Close(false); });
    Click("CanvasTimes.ButtonAdd", [this] { AddDungenAttempts(this); });
    // This control and the next may be absent from the layout, so they are looked up before a
    // click is bound.
    if (GetControl("WhoFights")) Click("WhoFights", [] { HeroNewSiteFrame::m_pThis->ShowAny(); });
    if (GetControl("FreeGemImg")) Click("FreeGemImg", MyReqTapJoyPlacementVideoOffer);
    Click("CanvasButtons.ButtonBattle", &DungenMapNewFrame::_attack);
    Click("CanvasButtons.ButtonSweep", &DungenMapNewFrame::_sweep);
    ForEach("CanvasRewards.CanvasItem%d", 1, Chests,
            [this](D_Canvas& box, int n) { box.OnClick([this, n](D_Control*) { _clickChest(n - 1); }); });
    int cell = 0;
    // The order is binding: _refreshStage writes gold, crystal, honour and hero fragments into
    // cells 1 to 4.
    for (u16 resource : {ResourceType::Money, ResourceType::Crystal, ResourceType::Honour, ResourceType::HeroClips})
        Get<D_ItemNewCanvas>(FormatText("CanvasInfo.CanvasRewards.ItemNewCanvas%d", {++cell}))->SetRes(resource);
}

void DungenMapNewFrame::Show(int chapter) {
    // Both are set before the frame opens, as _initData works with them. A negative chapter lets
    // _chooseStage find the chapter itself.
    m_chapter = chapter;
    m_selected = 0;
    BaseFrame2::Show();
}

void DungenMapNewFrame::_initData() {
    Listen(SecondPassed, &DungenMapNewFrame::_updateTime);
    m_selected = 0;
    // On opening there is no video; only RiseToTop offers one, after a battle.
    _offerVideo(false);
    ScrollText("CanvasInfo.LabelDesc", GetTextInfo(34014));
    Refresh(true);
}

void DungenMapNewFrame::Refresh(bool full) {
    if (!IsShow()) return;
    // This comes before _group, because it may still have to set m_chapter.
    if (full) _chooseStage();
    const T_DungenGroup* group = _group();
    if (!group) return;
    _refreshTitle(*group);
    _refreshChests(*group);
    if (full) {
        // The map is drawn before scrolling, since _scrollToStage looks for a tower that exists.
        _refreshMap();
        _scrollToStage();
        _refreshStage();
    }
    _updateTime();
}

// Only after a battle there may be new stars, and a partner's video is offered.
bool DungenMapNewFrame::RiseToTop(BaseFrame* above, BaseFrame* popped) {
    const bool rises = BaseFrame2::RiseToTop(above, popped);
    // A battle may open stages, so it renews the whole map and the choice of stage. After a report
    // the title, the chests and the time are enough.
    const bool isBattle = popped == BattleFrame::m_pThis.existing();
    if (FrameManager::m_pThis->GetTopFrame() == this && (isBattle || popped == BattleReportFrame::m_pThis.existing())) {
        Refresh(isBattle);
        if (isBattle) _offerVideo(true);
    }
    return rises;
}

void DungenMapNewFrame::_offerVideo(bool offer) {
    if (D_Control* button = GetControl("FreeGemImg"))
        button->setVisible(offer && IsTapJoyPlacementContentVideoOfferOpen());
}

const T_DungenGroup* DungenMapNewFrame::_group() const {
    // The test comes before the cast, which would turn -1 into 65535.
    return m_chapter < 0 ? nullptr : StaticDB::GetDungenGroup(u16(m_chapter));
}

const T_DungenInfo* DungenMapNewFrame::_stage() const {
    return m_selected ? StaticDB::GetDungenInfo(m_selected) : nullptr;
}

// Chooses the first stage that still has stars to win.
void DungenMapNewFrame::_chooseStage() {
    // While a guide is running, the selection is left as it is.
    if (StepManager::m_pThis->IsGuide()) return;
    // Without a chapter, the first stage with no star in the whole campaign sets both the chapter
    // and the stage.
    if (m_chapter < 0)
        for (const auto& [id, stage] : StaticDB::GetDungens())
            if (id && !starsOf(id)) {
                m_chapter = stage.KindID;
                m_selected = id;
                return;
            }
    const T_DungenGroup* group = _group();
    if (!group) return;
    for (const T_DungenInfo& stage : group->dungens) {
        // The stage is stored before the test, so the last one stays chosen when all have three
        // stars. With 3, 3, 2 and 0 stars it's the third.
        m_selected = stage.ID;
        if (starsOf(stage.ID) < 3) return;
    }
}

// ---- the map

// In narrow windows the map is pressed together.
Point DungenMapNewFrame::_place(Point at, Point offset) const {
    const Size window = Director::instance()->getWinSize();
    const float scale = D_UI::m_pThis->GetFixedScale(GetRoot());
    // Only y is pressed: a window of 1000 by 750 gives 1000 / 1334, about 0.75, so a y of 200
    // becomes about 150 before scaling. From 1334 by 750 on, wider windows stay at 1.
    const float press = std::min(window.width / (window.height / 750) / 1334, 1.f);
    return {(at.x + offset.x) * scale, press * (at.y + offset.y) * scale};
}

void DungenMapNewFrame::_refreshMap() {
    // The tag remembers which chapter was drawn last. Its towers are reused on a refresh and
    // removed only for another chapter.
    if (m_towers->getTag() != m_chapter) m_towers->RemoveAll();
    m_towers->setTag(m_chapter);
    const StageMap& map = StageMap::Get(FormatText("dungen_%d", {m_chapter}));
    for (const StageMap::Path& path : map.paths) _refreshPath(path);
    // A stage that has no place in the StageMap gets no tower.
    for (const T_DungenInfo& stage : _group()->dungens)
        if (const auto tower = map.places.find(stage.ID); tower != map.places.end())
            _refreshTower(stage, tower->second);
}

void DungenMapNewFrame::_refreshPath(const StageMap::Path& path) {
    // A path counts as open only if the stages at both its ends can be attacked.
    const bool isOpen = GetMainPlayer()->IsCanAtkDungens(path.from) && GetMainPlayer()->IsCanAtkDungens(path.to);
    for (size_t i = 0; i < path.points.size(); ++i) {
        // The name finds the point again on the next refresh, such as "3_4_0" for the first point
        // from stage 3 to 4; only its picture and position are then set anew.
        const std::string name = FormatText("%d_%d_%d", {path.from, path.to, i});
        auto* point = dynamic_cast<D_Image*>(m_towers->GetControl(name));
        if (!point) {
            point = autorelease(new D_Image(m_pointTemplate->_width(), m_pointTemplate->_height()));
            point->SetSizeMode(m_pointTemplate->GetSizeMode());
            m_towers->Append(point, name);
        }
        point->SetImage(isOpen ? "ui/res/dunge/unlock_path.png" : "ui/res/dunge/lock_path.png");
        point->setPosition(_place(path.points[i], {40, 0}));
    }
}

// A stage has two towers, of which only one is shown: the tower of a locked stage has the negative tag.
D_Canvas* DungenMapNewFrame::_tower(int tag, bool make) {
    const std::string name = FormatText("%d", {tag});
    auto* tower = dynamic_cast<D_Canvas*>(m_towers->GetControl(name));
    // Without make this is only a lookup, and null means that the tower hasn't been made.
    if (tower || !make) return tower;
    tower = static_cast<D_Canvas*>(m_towerTemplate->Clone());
    m_towers->Append(tower, name);
    tower->setTag(tag);
    tower->SetTouchEnable(true);
    tower->SetZoomEnable(false);
    // A locked tower gets no click, so a negative tag can't reach _clickTower and its cast to u16.
    if (tag > 0) tower->OnClick([this](D_Control* tower) { _clickTower(tower); });
    return tower;
}

void DungenMapNewFrame::_refreshTower(const T_DungenInfo& stage, Point at) {
    const bool isOpen = GetMainPlayer()->IsCanAtkDungens(stage.ID);
    // Stage 12 has the tag 12 when open and -12 when locked. Once it opens, the tower -12 is
    // hidden and the tower 12 is made.
    const int tag = isOpen ? stage.ID : -stage.ID;
    if (D_Canvas* other = _tower(-tag, false)) other->setVisible(false);
    D_Canvas& tower = *_tower(tag, true);
    tower.setVisible(true);
    tower.setScale(1);
    tower.ResetEffectTags(isOpen && stage.ID == m_selected ? std::vector{Chosen} : std::vector<u16>{});
    tower.setPosition(_place(at, {-35, -86}));
    // Odd types get the second picture, even ones the first.
    tower.Image("Image", stage.Type & 1 ? "ui/res/DungenNew/tower_2.png" : "ui/res/DungenNew/tower_1.png");
    tower.Visible({{"ImageLock", !isOpen}, {"CanvasStar", isOpen}, {"CanvasSelected", false}});
    if (!isOpen) return;
    const int stars = starsOf(stage.ID);
    for (int n = 1; n <= 3; ++n) {
        const std::string star = FormatText("CanvasStar.Image%d", {n});
        // Without a star the whole row is hidden; with two, the third star is grey.
        tower.Visible(star, stars > 0);
        tower.Grey(star, n > stars);
    }
}

void DungenMapNewFrame::_scrollToStage() {
    const D_Canvas* tower = m_selected ? _tower(m_selected, false) : nullptr;
    // Puts the tower's middle in the middle of the view: at x 1000, with a width of 100 and a view
    // of 800, it's 1000 - 400 + 50 = 650, and the content moves by -650. Without an open chosen
    // tower the map goes to its start.
    const float x = tower ? tower->getPositionX() - m_view->getViewSize().width / 2 + float(tower->_width()) / 2 : 0;
    m_view->AdjustViewOffset({-x, 0});
}

// ---- around the map

void DungenMapNewFrame::_refreshTitle(const T_DungenGroup& group) {
    constexpr int Difficulties = 38113;
    // Groups 0 to 3 have the consecutive texts 38113 to 38116; a higher group gets an empty title.
    if (group.Group < 4)
        TextId("LabelTitle", Difficulties + group.Group);
    else
        Text("LabelTitle", "");
    TextId("CanvasInfo.LabelTitle", int(group.NameID));
    Text("CanvasInfo.LabelNum", "(%d/%d)", GetMainPlayer()->GetPassDungensNum(group.KindID), group.dungens.size());
}

void DungenMapNewFrame::_refreshChests(const T_DungenGroup& group) {
    int stars = 0, most = 0;
    GetMainPlayer()->GetGroupDungensStar(group.KindID, stars, most);
    Text("CanvasRewards.LabelNum", "%d", stars);
    Text("CanvasStars.Label", "%d", GetMainPlayer()->GetDungensStarSum());
    // The code below reads three rewards, so a chapter with fewer shows only its stars.
    if (group.starRewards.size() < Chests) return;
    auto* bar = Get<D_ProgressEx>("CanvasRewards.Progress");
    bar->SetMaximum(group.starRewards.back().star);
    bar->SetContentValue(stars);
    const int claimed = GetMainPlayer()->GetEctypeRewardIndex(group.KindID);
    ForEach("CanvasRewards.CanvasItem%d", 1, Chests, [&](D_Canvas& box, int n) {
        const int needed = group.starRewards[n - 1].star;
        // claimed is the index of the last claimed chest: at 0 the first box is ticked, and the
        // second can be claimed once the stars suffice.
        const bool isClaimable = claimed < n - 1 && stars >= needed;
        Text(FormatText("CanvasRewards.Label%d", {n}), "%d", needed);
        box.Visible("ImageOK", claimed >= n - 1);
        D_Control* picture = box.Get("Image");
        // _clickChest reads this tag to choose between claiming and a preview.
        picture->setTag(isClaimable);
        picture->ResetEffectTags(isClaimable ? std::vector{Claimable} : std::vector<u16>{});
    });
}

void DungenMapNewFrame::_clickChest(int chest) {
    const T_DungenGroup* group = _group();
    if (!group || chest >= int(group->starRewards.size())) return;
    // The request names the chapter and not the chest. A chest that can't be claimed shows its
    // contents instead.
    if (Get(FormatText("CanvasRewards.CanvasItem%d.Image", {chest + 1}))->getTag() == 1)
        return RequestEctypeReward(group->KindID);
    constexpr u16 Resources[] = {ResourceType::HeroClips, ResourceType::Honour, ResourceType::Credit};
    std::vector<TypeResInfoBig> rewards;
    // The kind is an index into Resources; one beyond the table becomes 0 instead of reading past
    // its end.
    for (const auto& [kind, amount] : group->starRewards[chest].rewards)
        rewards.push_back({0, kind < std::size(Resources) ? Resources[kind] : u16(0), amount});
    ItemInfoPopFrame::m_pThis->Show(rewards, ItemInfoPop_Rewards, 0);
}

// Shows the rewards of the stage, and the price of a sweep.
void DungenMapNewFrame::_refreshStage() {
    const T_DungenInfo* stage = _stage();
    if (!stage) return;
    const T_Privilege* privilege = stage->Type <= 1 ? OpenPrivilege(Privilege_DungenLoot) : nullptr;
    const auto raised = [&](u32 amount) {
        // The privilege's Parameter is a percentage, and fractions are rounded up: 101 with 15
        // percent is 116.15 and becomes 117. Stages of a type above 1 get no privilege and keep
        // their amount.
        return int(std::ceil(amount * (1 + (privilege ? privilege->Parameter * 0.01 : 0))));
    };
    const auto cell = [&](int n) {
        return Get<D_ItemNewCanvas>(FormatText("CanvasInfo.CanvasRewards.ItemNewCanvas%d", {n}));
    };
    cell(1)->Refresh(raised(stage->Gold), -1, false);
    cell(2)->Refresh(raised(stage->Crystal), -1, false);
    cell(3)->Refresh(raised(stage->Honor), -1, false);
    cell(4)->SetBottomLabel(FormatText("0-%d", {raised(stage->HeroChip)}).c_str());

    if (GetControl("CanvasInfo.LabelStage")) Text("CanvasInfo.LabelStage", stage->GetName());
    Visible("CanvasButtons.ButtonSweep", starsOf(stage->ID) == 3);
    Price("CanvasButtons.ButtonSweep.Canvas.Label", SweepPrice(*stage), GetMainPlayer()->GetMoney());
    // The price's row is centred first and then the row of buttons, in which the sweep may just
    // have appeared or vanished.
    CentreRow(Get<D_Canvas>("CanvasButtons.ButtonSweep.Canvas"), 0);
    CentreRow(Get<D_Canvas>("CanvasButtons"), 14);
}

void DungenMapNewFrame::_updateTime() {
    if (!IsShow()) return;
    ShowDungenAttempts(*this, Attempts);
    // Here the video is only withdrawn when the offer has ended; a new offer doesn't bring the
    // button back.
    if (!IsTapJoyPlacementContentVideoOfferOpen()) _offerVideo(false);
}

// ---- clicks

void DungenMapNewFrame::_clickTower(D_Control* tower) {
    if (tower->getTag() == m_selected) return _attack();
    // Only the effect moves from the old tower to the new one, so the map needs no redraw. With
    // nothing selected before, the lookup gives null.
    if (D_Canvas* before = _tower(m_selected, false)) before->ResetEffectTags({});
    m_selected = u16(tower->getTag());
    tower->ResetEffectTags({Chosen});
    _refreshStage();
}

void DungenMapNewFrame::_attack() {
    constexpr int Locked = 914248;
    // The lock is tested before the attempts, so that no ticket is offered for a stage that can't
    // be attacked.
    if (Refuse(m_selected && !GetMainPlayer()->IsCanAtkDungens(m_selected), Locked)) return;
    if (!GetMainPlayer()->GetEctypeNum()) return AddDungenAttempts(this);
    if (m_selected) AttackDungen(this, m_selected);
}

void DungenMapNewFrame::_sweep() {
    constexpr int CampaignDigit = 10;  // numbers in the value of the line-up's window
    const T_DungenInfo* stage = _stage();
    // The same three stars that make the sweep button visible are required again before anything
    // is paid.
    if (!stage || starsOf(stage->ID) < 3) return;
    if (!GetMainPlayer()->GetEctypeNum()) return AddDungenAttempts(this);
    const int price = SweepPrice(*stage);
    if (GetMainPlayer()->GetMoney() >= price)
        return HeroTeamSettingForm::m_pThis->Show(ULD_CLEAN_HERO, stage->ID * CampaignDigit, true);
    // The short message appears only if this call returns false.
    if (!Player_Res::AlertSupplyWithItemToType({{ResourceType::Money, price}}, PayAlert_SweepStage, {}, this))
        ShowMsg(Phrase::TooLittleMoney);
}
