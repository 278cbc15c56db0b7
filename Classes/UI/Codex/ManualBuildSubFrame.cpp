/*
 * Fills the codex page of building looks: the list of series, the looks of the open series with a
 * button to exchange or intensify each, and the series' two skills. m_mark names the open series;
 * SetCurMarkID selects it in the list, and _openType takes over a tapped one and has Refresh fill
 * the rest. Changes of items, looks or chips lead to Refresh too. m_read keeps the skill whose
 * text is open, so that such a refresh doesn't switch it.
 */
#include "Classes/UI/Codex/ManualBuildSubFrame.h"

#include "Classes/DBC/GetTextInfo.h"
#include "Classes/DBC/Phrase.h"
#include "Classes/DBC/StaticDB_BuildSkin.h"
#include "Classes/DBC/StaticDB_Building.h"
#include "Classes/DBC/StaticDB_Item.h"
#include "Classes/DBC/StaticDB_Skill.h"
#include "Classes/Logic/Bag/BagEvents.h"
#include "Classes/Logic/Bag/CItemMgr.h"
#include "Classes/Logic/City/CityEvents.h"
#include "Classes/Logic/Hero/HeroEvents.h"
#include "Classes/Logic/Player/PlayerBase.h"
#include "Classes/Logic/Tools/Tool_Edition.h"
#include "Classes/Logic/Tools/Tool_Layout.h"
#include "Classes/Net/NetCenter/BuildingHandler.h"
#include "Classes/UI/Building/BuildSkinOffer.h"
#include "Classes/UI/Codex/BuildSkinSkills.h"
#include "Classes/UI/Codex/ManualBuildIntensifyFrame.h"
#include "Classes/UI/Codex/ManualBuildSkillChangeFrame.h"
#include "Classes/UI/Codex/ManualFrane.h"
#include "Classes/UI/Common/AlertSimpleDescFrame.h"
#include "Classes/UI/Common/NodePicture.h"
#include "Classes/UI/Hero/HostPage.h"
#include "uitoolkit/Lacking.h"

static const HostPage s_page(Manual_BuildSkins, ManualBuildSubFrame::m_pThis,
                             {.hasNews = [] { return GetMainPlayer()->CanExchangeBuildSkin(0); }});

void ManualBuildSubFrame::_initUI() {
    constexpr int Help = 9615;
    m_types.Bind(this, "#ListBoxTab", &ManualBuildSubFrame::_fillType);
    m_types.OnClick(this, &ManualBuildSubFrame::_openType);
    m_skins.Bind(this, "#ListBox", &ManualBuildSubFrame::_fillSkin);
    Click("#BtnTip", [] { AlertSimpleDescFrame::m_pThis->Show(Phrase::Notice, Help); });
    for (int place : {0, 1}) Click(FormatText("#CanvasSkill%d", {place}), [this, place] { _selectSkill(place); });
    Click("#ButtonSkill", [] { ManualBuildSkillChangeFrame::m_pThis->Show(true); });
}

void ManualBuildSubFrame::_initData() {
    constexpr int OfBuildings = 3;
    // These changes may come while the player is scrolling, so the list is asked to keep its
    // offset.
    Listen({BuildingSkinsChanged, ItemChanged}, [this] { Refresh(true); });
    Listen(HeroChipsChanged, [this](int kind) {
        if (kind == OfBuildings) Refresh(false);
    });
    if (D_Control* ground = GetControl("#ImageNumBg")) ground->setVisible(IsArial());
    const auto types = GetBuildSkinSeries();
    const auto news = std::ranges::find_if(
        types, [](const auto* type) { return GetMainPlayer()->CanExchangeBuildSkin(type->TypeMark); });
    // A mark that SetCurMarkID stored while the page was hidden is kept. Without one, the first
    // series with something to exchange opens, or else the first of all.
    if (!m_mark && !types.empty()) m_mark = (news == types.end() ? types.front() : *news)->TypeMark;
    SetCurMarkID(m_mark);
}

void ManualBuildSubFrame::Close(bool animated) {
    // With the mark at 0, the next opening picks a series anew in _initData.
    m_mark = 0;
    BaseSubFrame::Close(animated);
}

// While the page is hidden the mark is only stored; _initData hands it in again when the page
// opens. A mark that isn't among the series selects the first one.
void ManualBuildSubFrame::SetCurMarkID(int mark) {
    m_mark = mark;
    if (!IsShow()) return;
    auto types = GetBuildSkinSeries();
    const auto found = std::ranges::find(types, mark, [](const auto* type) { return int(type->TypeMark); });
    const int place = found == types.end() ? 0 : int(found - types.begin());
    // place has to be worked out before this line, since found points into types, which is moved
    // away here.
    m_types.BindAndSelect(std::move(types), place);
    if (place) m_types.GetListBox()->AdjustViewAtIndex(place, false, Adjust_Center);
}

void ManualBuildSubFrame::_fillType(D_Canvas& cell, const T_BuildSkinTypeInfo* type) {
    cell.TextId("Label", type->TypeText);
    // The open series gets no dot, as its looks are in view already.
    cell.Visible("CanvasRedTip", type->TypeMark != m_mark && GetMainPlayer()->CanExchangeBuildSkin(type->TypeMark));
}

bool ManualBuildSubFrame::_openType(const T_BuildSkinTypeInfo* type) {
    m_mark = type->TypeMark;
    // The place read so far belongs to the series being left; -1 lets _refreshSkills start from
    // the active skill again.
    m_read = -1;
    Refresh(false);
    return true;
}

// ---- the looks of a series

void ManualBuildSubFrame::Refresh(bool keepOffset) {
    if (!IsShow()) return;
    std::vector<const T_BuildSkinInfo*> skins;
    // Looks without a building are left out, so _fillSkin and the window it opens can dereference
    // skin->building.
    for (const auto& [id, skin] : StaticDB::GetBuildSkins())
        if (skin.type->TypeMark == m_mark && skin.building) skins.push_back(&skin);
    // Orders the looks by the value of their state. The sort is stable, so looks in the same state
    // keep the table's order and don't jump about between refreshes.
    std::ranges::stable_sort(skins, {}, [](const T_BuildSkinInfo* skin) { return BuildSkinOffer(*skin).state; });
    m_skins.BindItemDatas(skins, keepOffset);
    // updates the red dots
    for (int i = 0; i < m_types.Count(); ++i) m_types.UpdateItemCell(m_types.GetCellByIndex(i));
    _refreshSkills();
}

void ManualBuildSubFrame::_fillSkin(D_Canvas& cell, const T_BuildSkinInfo* skin) {
    constexpr float Scale = 0.4f;
    const BuildSkinOffer offer(*skin);
    const bool isHighest = offer.state == BuildSkinOffer::IsHighest;
    // The second argument follows from the series' mark: mark 2 gives 101, mark 3 gives 201.
    ShowNode(cell.GetControl("CanvasBuildImg"), GetBuildingPicture(skin->building->Id, skin->type->TypeMark * 100 - 99),
             Scale);
    cell.TextId("LabelName", skin->building->NameId);
    cell.Visible("LabelLv", offer.owned);
    cell.Text("LabelLv", "Lv%d", offer.owned ? int(offer.owned->Lv) : 0);
    auto* button = cell.Get<D_Canvas>("BtnExchange");
    // At the highest level there is no price to show, so the tip takes the place of item and
    // number.
    button->Visible({{"ImgItem", !isHighest}, {"LabelNum", !isHighest}, {"LabelTip", isHighest}});
    if (!isHighest) {
        if (const T_ItemInfo* item = CItemMgr::GetItemDBInfo(offer.cost.id))
            button->Image("ImgItem", item->icon.data());
        button->Text("LabelNum", "%d/%d", offer.held, offer.cost.amount);
        ShowLacking(*button, "LabelNum", offer.held < offer.cost.amount, {{255, 38, 38}});
    }
    cell.Enable("BtnExchange", !isHighest && offer.CanPay());
    // Whether a tap intensifies or exchanges is fixed when the cell is filled.
    // BuildingSkinsChanged refills the cells and so renews the choice after a purchase.
    cell.Click("BtnExchange", [id = skin->SkinId, isOwned = bool(offer.owned)] {
        isOwned ? RequestBuildSkinIntensify(id) : RequestBuildSkinExchange(id);
    });
    const auto open = [skin](D_Control*) { ManualBuildIntensifyFrame::m_pThis->Show(*skin); };
    cell.OnClick(open);  // in some layouts the whole cell takes the taps, in others only the building
    cell.Click("CanvasBuildImg", open);
}

// ---- the skills of a series

void ManualBuildSubFrame::_refreshSkills() {
    constexpr int FirstAt = 9616, NextAt = 9619, AllReached = 9620;
    const BuildSkinSkills series(m_mark);
    // The row to aim for: a series not yet reached already holds its first row as the fallback, a
    // reached one asks for the row after its own. Null means that none is left and selects the
    // text AllReached.
    const T_BuildSkinTalenInfo* next =
        series.isReached ? StaticDB::GetBuildSkinTalenInfoNext(m_mark, series.row->SkillLv) : series.row;
    TextId("#LabelLv", Phrase::ShortLevel, GetMainPlayer()->GetBuildSkinSumLvl(m_mark));
    next ? TextId("#LabelTip", series.isReached ? NextAt : FirstAt, next->SumLv) : TextId("#LabelTip", AllReached);
    ShowLacking(*this, "#LabelTip", !series.isReached, {{255, 38, 38}, {145, 80, 48}});
    m_skills = series.skills;
    for (int place : {0, 1}) _fillSkill(place, m_skills[size_t(place)], series.isReached);
    if (GetControl("#CanvasSkills")) PlaceRow(Get<D_Canvas>("#CanvasSkills"), Gaps_Between);
    const T_SkillInfo* works = GetMainPlayer()->GetBuildSkinSkillInfo(nullptr);
    // With m_read at -1 the comparison picks the place: 1 if the active skill is this series'
    // second, otherwise 0. The test of works keeps a missing active skill from matching a missing
    // second one.
    _selectSkill(m_read < 0 ? works && works == m_skills[1] : m_read);
    ShowBuildSkinSkill(*this);
}

// Lock and level exclude each other: a series not yet reached shows a grey icon with a lock, a
// reached one the level.
void ManualBuildSubFrame::_fillSkill(int place, const T_SkillInfo* skill, bool isReached) {
    auto* button = Get<D_Canvas>(FormatText("#CanvasSkill%d", {place}));
    button->setVisible(skill);
    if (!skill) return;
    button->Image("Image", "icon/skill/%s.png", skill->Icon.data());
    button->Grey("Image", !isReached);
    button->Visible({{"ImageLock", !isReached}, {"Label", isReached}});
    button->TextId("Label", Phrase::ShortLevel, skill->Lvl);
}

// Also called by _refreshSkills, so m_read is 0 or 1 after the first refresh, and later refreshes
// keep that place until _openType resets it. A place without a skill clears both texts.
void ManualBuildSubFrame::_selectSkill(int place) {
    m_read = place;
    for (int other : {0, 1}) {
        const std::string button = FormatText("#CanvasSkill%d", {other});
        Visible(button + ".ImageSelected", other == place);
        if (D_Control* ground = GetControl(button + ".ImageSelectedBg")) ground->setVisible(other == place);
    }
    const T_SkillInfo* skill = m_skills[size_t(place)];
    Text("#LabelSkillName", skill ? GetTextInfo(skill->NameId) : "");
    ScrollText("#LabelSkillDes", skill ? GetTextInfo(int(skill->TextId)) : "");
}
