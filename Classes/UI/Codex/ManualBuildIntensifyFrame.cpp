/*
 * Shows the looks of one building in a list, with the price, bonuses and buttons of the chosen
 * one. m_skin drives it all: Show sets it, a tap on a row or an arrow replaces it, and the
 * displays are then filled from it again. Requests to wear, exchange or intensify a look change
 * nothing here themselves; the window redraws when the events heard in _initData come in.
 */
#include "Classes/UI/Codex/ManualBuildIntensifyFrame.h"

#include "Classes/DBC/Phrase.h"
#include "Classes/DBC/StaticDB_BuildSkin.h"
#include "Classes/DBC/StaticDB_Building.h"
#include "Classes/Logic/City/Building.h"
#include "Classes/Logic/City/CityEvents.h"
#include "Classes/Logic/Game/ClickSound.h"
#include "Classes/Logic/Hero/HeroEvents.h"
#include "Classes/Logic/Player/PlayerBase.h"
#include "Classes/Logic/Tools/Tool_Layout.h"
#include "Classes/Logic/scene/ActionPlayer.h"
#include "Classes/Net/NetCenter/BuildingHandler.h"
#include "Classes/UI/Building/BuildSkinOffer.h"
#include "Classes/UI/Codex/BuildSkinSkills.h"
#include "Classes/UI/Codex/ManualBuildSkillChangeFrame.h"
#include "Classes/UI/Codex/ManualBuildSubFrame.h"
#include "Classes/UI/Codex/ManualBuildUpInfoFrame.h"
#include "Classes/UI/Common/Cells/D_ItemNewCanvas.h"
#include "Classes/UI/Common/NodePicture.h"
#include "uitoolkit/D_ListBox.h"

constexpr int InUse = 34797;

static bool isPlain(const T_BuildSkinInfo& skin) { return skin.type->TypeMark == 1; }

ManualBuildIntensifyFrame::ManualBuildIntensifyFrame() : FormBase("ManualBuildIntensifyFrame.xml", Frame_Centred) {
    SetCloseLastToShow(true);  // the window leads to the codex, which covers it and then opens it again
}

// A look without a building is refused, because the other methods dereference m_skin->building
// without a check. m_skin has to be set before the window opens, as _initData reads it.
void ManualBuildIntensifyFrame::Show(const T_BuildSkinInfo& skin) {
    if (!skin.building) return;
    m_skin = &skin;
    FormBase::Show(true);
}

void ManualBuildIntensifyFrame::_initUI() {
    Click("#BtnUse", &ManualBuildIntensifyFrame::_use);
    // The lambdas read m_skin at the moment of the click, so the buttons follow the look that is
    // chosen then.
    Click("#BtnIntensify", [this] { RequestBuildSkinIntensify(m_skin->SkinId); });
    for (const auto& [button, step] : {std::pair("#BtnLast", -1), {"#BtnNext", 1}})
        Click(
            button, [this, step] { _turn(step); }, Audio_None);
    Click("#BtnUpInfo", [this] { ManualBuildUpInfoFrame::m_pThis->Show(*m_skin); });
    Click("#CanvasSkill.ButtonSkill", [] { ManualBuildSkillChangeFrame::m_pThis->Show(true); });
}

void ManualBuildIntensifyFrame::_initData() {
    Listen({HeroTowersChanged, HeroChipsChanged, BuildingSkinsChanged}, [this] { _refresh(); });
    // The arrows step through the list of the codex page, so with a single look there they would
    // lead nowhere.
    const bool hasOthers = ManualBuildSubFrame::m_pThis->GetSkins().size() > 1;
    Visible({{"#BtnLast", hasOthers}, {"#BtnNext", hasOthers}});
    _refresh();
}

Building* ManualBuildIntensifyFrame::_building() const {
    return GetMainPlayer()->GetBuildingByBaseIdMaxLvl(m_skin->building->Id);
}

// ---- the list

void ManualBuildIntensifyFrame::_refresh() {
    // An event that comes while the window is hidden must not refill it.
    if (!IsShow()) return;
    const int place = _fillList();
    Get<D_ListBox>("#ListView")->AdjustViewAtIndex(place, false, Adjust_Center);
    _showChosen();
}

// Builds the rows anew only if their number has changed and otherwise refills them in place. The
// result indexes the same order as the rows; it equals the number of looks if m_skin isn't among
// them.
int ManualBuildIntensifyFrame::_fillList() {
    const auto skins = StaticDB::GetBuildSkinInfoByBuildId(m_skin->building->Id);
    auto* list = Get<D_ListBox>("#ListView");
    if (list->Count() != int(skins.size())) list->Build(int(skins.size()));
    for (int i = 0; i < list->Count(); ++i) _fillSkin(*list->Data(i)->Get<D_Canvas>("CanvasBuild"), *skins[size_t(i)]);
    return int(std::ranges::find(skins, m_skin) - skins.begin());
}

void ManualBuildIntensifyFrame::_fillSkin(D_Canvas& row, const T_BuildSkinInfo& skin) {
    constexpr int Yours = 34793;
    const bool isOwned = BuildSkinOffer(skin).owned;
    FillSkinCell(row, skin, _building());
    row.Visible("ImgSel", &skin == m_skin);
    // Being worn goes before being owned. The last case clears the label, since a refilled row may
    // still hold the text of an earlier state.
    if (_building() && IsBuildSkinWorn(skin))
        row.TextId("LabelUse", InUse);
    else
        isOwned ? row.TextId("LabelUse", Yours) : row.Text("LabelUse", "");
    // The captured reference is to the table's entry, not to an element of the local vector in
    // _fillList, so it outlives the fill.
    row.OnClick([this, &skin](D_Control*) {
        if (!Get<D_ListBox>("#ListView")->IsClicked()) return;
        m_skin = &skin;
        _fillList();
        _showChosen();
    });
}

// ---- the chosen look

void ManualBuildIntensifyFrame::_showChosen() {
    constexpr int PlainLook = 2465;
    const T_BuildInfo& building = *m_skin->building;
    const BuildSkinOffer offer(*m_skin);
    const bool isSpecial = !isPlain(*m_skin),
               isTower = building.Type == BuildingType_Defence && building.SubType == Defence_Basic;
    TextId("#CanvasName", m_skin->type->TypeText);
    ShowNode(GetControl("#CanvasBuildImg"),
             ActionPlayer::GetNodeWithShadow(building.Id, GetBuildSkinPicture(*m_skin, _building())), 0.4f);
    Get<D_ItemNewCanvas>("#ItemNode")->SetItem(offer.cost.id, {.count = offer.cost.amount, .ownedCount = offer.held});
    Visible({{"#LabelTowerTip", isTower},
             {"#CanvasEmpty", !isSpecial},
             {"#CanvasProperty", isSpecial},
             {"#BtnUpInfo", isSpecial},
             {"#ItemNode", isSpecial && offer.next}});
    // Three cases: a special look with a next level shows its price and no tip, one without a next
    // level shows that it is at the highest, and the plain look has a text of its own.
    if (isSpecial && offer.next)
        Text("#LabelTip", "");
    else
        TextId("#LabelTip", isSpecial ? Phrase::HighestLevel : PlainLook);
    Get<D_HeroPropertyListBox>("#CanvasProperty.PropertyList")->SetDatas(GetBuildSkinProperties(offer));
    _showButtons();

    // The skill comes from the city centre's looks, so the panel shows for that building alone,
    // and only once the player has it.
    const bool hasSkill = _building() && building.SubType == Building_CityCenter;
    Visible("#CanvasSkill", hasSkill);
    if (hasSkill) ShowBuildSkinSkill(*this);
}

// BtnUse has two roles. For a special look that isn't owned it buys, and is enabled if the cost
// can be paid; for an owned or plain look it puts the look on, and is disabled while that look is
// worn. BtnIntensify needs a special look that is owned and has a next level.
void ManualBuildIntensifyFrame::_showButtons() {
    constexpr int Exchange = 34056;
    const BuildSkinOffer offer(*m_skin);
    const bool isSpecial = !isPlain(*m_skin), canHave = isSpecial && !offer.owned, isWorn = IsBuildSkinWorn(*m_skin);
    if (isSpecial) Visible("#BtnUse", _building());
    Enable("#BtnUse", canHave ? offer.CanPay() : !isWorn);
    TextId("#BtnUse.Label", canHave ? Exchange : isWorn ? InUse : Phrase::Use);
    Visible("#BtnIntensify", isSpecial && offer.owned && offer.next);
    Enable("#BtnIntensify", offer.CanPay());
    // Comes last, when it is settled which buttons are visible.
    PlaceRow(Get<D_Canvas>("#CanvasButtons"), Gaps_Between);
}

// The building's own window asks before it pays; here there is nothing but looks and their prices.
void ManualBuildIntensifyFrame::_use() {
    // This must split the cases as canHave does in _showButtons, or the label would promise
    // something other than the request.
    if (isPlain(*m_skin) || BuildSkinOffer(*m_skin).owned)
        RequestBuildSkinSwitch(m_skin->building->Id, m_skin->SkinId);
    else
        RequestBuildSkinExchange(m_skin->SkinId);
}

void ManualBuildIntensifyFrame::_turn(int step) {
    if (IsEffectPlaying()) return;
    PlayClickSound();
    const auto& skins = ManualBuildSubFrame::m_pThis->GetSkins();
    // Searches by building and not by look, because the look chosen in this window may belong to
    // another series than the page's. If the building isn't on the page, nothing turns.
    const auto shown = std::ranges::find(skins, m_skin->building, &T_BuildSkinInfo::building);
    if (shown == skins.end()) return;
    // Adding the size keeps a step back in range and wraps at both ends: with 5 looks, place 0 and
    // step -1 give (0 + 5 - 1) % 5 = 4, and place 4 with step 1 gives 0.
    m_skin = skins[(size_t(shown - skins.begin()) + skins.size() + size_t(step)) % skins.size()];
    _refresh();
}
