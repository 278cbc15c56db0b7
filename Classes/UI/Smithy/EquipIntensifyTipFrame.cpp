/*
 * Picks materials for raising a piece of equipment and sends them to be used up. Show sorts and
 * cuts the offered materials, and _initData derives the highest reachable level from them. A level
 * from the editor, the button or the keyboard leads to _chooseFor, which fills m_chosen, and
 * _refresh then redraws the window from m_chosen. The piece itself is that of EquipForgeFrame, so
 * that frame must hold one while this window is in use. _strengthen asks first if a material calls
 * for a warning, and _request sends the choice and closes.
 */
#include "Classes/UI/Smithy/EquipIntensifyTipFrame.h"

#include "Classes/DBC/StaticDB_EquipBase.h"
#include "Classes/Logic/Bag/Player_Equipment.h"
#include "Classes/Logic/Tools/ToastFor.h"
#include "Classes/Logic/Tools/Tool_Edition.h"
#include "Classes/Logic/Tools/Tool_Layout.h"
#include "Classes/Net/NetCenter/EquipmentHandler.h"
#include "Classes/UI/Common/Cells/D_EquipCanvas.h"
#include "Classes/UI/Smithy/EquipmentView.h"
#include "Classes/UI/Smithy/ForgeStrengthenPage.h"
#include "engine/Action.h"
#include "uitoolkit/D_EditBox.h"

constexpr size_t InOneRequest = 100;
constexpr const char *Box = "#CanvasNumEdit.EditPage", *Most = "#CanvasNumEdit.CanvasMax";

static const EquipmentDataInfo& piece() { return *EquipForgeFrame::m_pThis->GetPiece(); }

// The lookup is dereferenced, so the id must belong to a piece the player still has; items must
// not come here.
static auto valueOf(const ForgeMaterial& material) {
    const EquipmentDataInfo& piece = *my<Player_Equipment>()->GetEquipmentData(material.id);
    return std::tuple(piece.info->EquipQuality, piece.level, piece.stars);
}
static auto kindOf(const ForgeMaterial& material) {
    const EquipmentDataInfo& piece = *my<Player_Equipment>()->GetEquipmentData(material.id);
    return std::pair(piece.GetSlot(), piece.info->EquipId);
}

// Pieces are offered with the best first, items with the plainest first. The plainest are used first.
void EquipIntensifyTipFrame::Show(const std::vector<ForgeMaterial>& offered) {
    m_offered = offered;
    // The first entry speaks for all, so a list holds either items or pieces. Sorting comes before
    // the cut, so that of 130 pieces the 30 most valuable drop out.
    if (!m_offered.empty() && !m_offered.front().isItem)
        std::ranges::sort(m_offered, {},
                          [](const ForgeMaterial& piece) { return std::pair(valueOf(piece), kindOf(piece)); });
    if (m_offered.size() > InOneRequest) m_offered.resize(InOneRequest);
    Show(true);
}

void EquipIntensifyTipFrame::Close(bool animated) {
    m_level.EndTyping();
    AlertSimpleEmptyFrame::Close(animated);
}

void EquipIntensifyTipFrame::_initUI() {
    m_list.OnClick(this, [](EquipIntensifyTipFrame*, const ForgeMaterial& material) {
        DescribeForgeMaterial(material);
        return false;
    });
    m_list.Bind(this, "#ListMaterial", [this](EquipIntensifyTipFrame*, D_Canvas& cell, ForgeMaterial& material) {
        FillForgeMaterial(cell, material, [this, id = material.id] { _remove(id); });
    });
    m_level.Bind(*Get<D_Canvas>("#CanvasNumEdit"), [this] { _chooseFor(m_level.Get()); },
                 {.most = "CanvasMax", .box = "EditPage"});
    Click(Most, [this] {
        constexpr int NoLevelMore = 160439;
        Refuse(m_level.GetMost() == piece().level, NoLevelMore);
        _raiseTo(m_level.GetMost());
    });
    // The tap that ends the typing may hit the button. It only lists what the level takes; the next tap uses it up.
    Get<D_EditBox>(Box)->OnTyped([this] {
        using namespace engine::act;
        _takeTyped();
        D_Control* button = Get("#BtnIntensify");
        button->SetTouchEnable(false);
        button->runAction(sequence({delay(0), call([=, this] { button->SetTouchEnable(!m_chosen.empty()); })}));
    });
    if (D_Control* ground = GetControl("#CanvasEditBoxEmptyClick"))
        ground->OnClick([this](D_Control*) { _takeTyped(); }, Audio_None);
    Click("#BtnIntensify", &EquipIntensifyTipFrame::_strengthen);
}

void EquipIntensifyTipFrame::_initData() {
    SetTitleId(piece().info->EquipName);
    Get<D_EquipCanvas>("#SelEquip")->SetEquipData(piece());
    m_level.Offer({.least = piece().level, .most = _levelWith(m_offered), .run = 1});
}

// ---- choice of materials

int EquipIntensifyTipFrame::_levelWith(const std::vector<ForgeMaterial>& materials) const {
    return ForgeStrengthenPage::GetProgress(piece(), piece().exp + ForgeStrengthenPage::ExpOf(materials)).level;
}

// If no level can be gained, all materials are chosen for their experience.
void EquipIntensifyTipFrame::_raiseTo(int level) {
    m_level.Set(level);
    // The present level comes in here when the materials reach no higher. At level 5 the goal
    // becomes 6, which _chooseFor can't reach, so it takes all there is.
    if (level && level == piece().level) _chooseFor(level + 1);
}

void EquipIntensifyTipFrame::_chooseFor(int level) {
    m_chosen.clear();
    for (const ForgeMaterial& offered : m_offered) {
        // Units are added one by one until the goal is met. If 250 experience are missing and a
        // stack of 5 gives 100 each, its count climbs from 0 to 3, and the next material ends the
        // loop. A goal that the piece has already reached leaves the choice empty.
        if (_levelWith(m_chosen) >= level) break;
        m_chosen.push_back({offered.id, offered.isItem, 0});
        while (m_chosen.back().count < offered.count && _levelWith(m_chosen) < level) ++m_chosen.back().count;
    }
    _refresh();
}

void EquipIntensifyTipFrame::_remove(int id) {
    // The id comes from a listed cell and must still be in m_chosen. One unit goes at a time: a
    // count of 3 becomes 2, and a count of 1 removes the entry.
    const auto found = std::ranges::find(m_chosen, id, &ForgeMaterial::id);
    if (--found->count < 1) m_chosen.erase(found);
    m_chosen.empty() ? m_level.Set(piece().level) : _refresh(true);
}

// A level that the piece already has is a slip, and changes no choice.
void EquipIntensifyTipFrame::_takeTyped() {
    constexpr int TooHigh = 44377;
    const auto* box = Get<D_EditBox>(Box);
    if (!box->IsOnInput()) return;
    const int level = atoi(box->GetText().c_str());
    if (level > m_level.GetMost()) ShowMsg(TooHigh);
    if (level > piece().level) return _raiseTo(std::min(level, m_level.GetMost()));
    // _chooseFor is the callback of m_level and overwrites m_chosen, so the choice is put aside
    // while the editor takes the typed text.
    const std::vector<ForgeMaterial> chosen = m_chosen;
    m_level.TakeTyped();
    m_chosen = chosen;
    _refresh();
}

void EquipIntensifyTipFrame::_refresh(bool keepOffset) {
    DropLostMaterials(m_chosen);  // a late answer may have used them up
    EquipmentDataInfo next = piece();
    next.level = u8(_levelWith(m_chosen));
    const bool rises = next.level != piece().level;
    EquipmentView::ShowAttributes(*Get<D_Canvas>("#CanvasMain"), piece(), rises ? &next : nullptr, true);
    Text("#CanvasLv.LabelLv", "Lv%d", piece().level);
    Text("#CanvasLv.LabelAdd3", "Lv%d", next.level);
    // The second tip tells of an overshoot: if level 7 was set but the last material carries the
    // result to 9, then 9 > 7 shows it.
    Visible({{"#CanvasLv.ImgArr1", rises},
             {"#CanvasLv.LabelAdd3", rises},
             {"#ListMaterial", !m_chosen.empty()},
             {"#LabelTipIntensify", m_chosen.empty()},
             {"#LabelTip2", next.level > m_level.Get()}});
    _placeLevel(rises);
    Enable(Most);
    Enable("#BtnIntensify", !m_chosen.empty());
    std::vector<ForgeMaterial> listed{m_chosen.rbegin(), m_chosen.rend()};  // the most precious first
    if (!listed.empty() && !listed.front().isItem)
        std::ranges::sort(listed, [](const ForgeMaterial& a, const ForgeMaterial& b) {
            // The values are swapped and the kinds are not, so better pieces come first while
            // equal ones stand in ascending order of kind.
            return std::pair(valueOf(b), kindOf(a)) < std::pair(valueOf(a), kindOf(b));
        });
    m_list.BindItemDatas(std::move(listed), keepOffset);
}

// The present level stands in the middle, or makes room for the next one.
void EquipIntensifyTipFrame::_placeLevel(bool rises) {
    constexpr int Alone = 195, BesideNext = 114;
    D_Control* level = Get("#CanvasLv.LabelLv");
    const int x = GetFixedPos(rises ? BesideNext : Alone);
    // With IsArial() x counts from the right edge: in a canvas 400 wide, a label 60 wide with x =
    // 114 stands at 400 - 60 - 114 = 226.
    level->setPositionX(float(IsArial() ? level->GetCanvas()->_width() - level->_width() - x : x));
}

// ---- using the materials

void EquipIntensifyTipFrame::_strengthen() {
    std::vector<ForgeMaterial> byId = m_chosen;
    std::ranges::sort(byId, {}, &ForgeMaterial::id);
    // The first material with a warning asks and ends the loop; agreeing sends the whole request
    // without asking about the rest. The sort by id fixes which one that is.
    for (const ForgeMaterial& material : byId)
        if (EquipForgeFrame::m_pThis->Warns(ForgeStrengthenPage::m_pThis->Warns(material), -1, [this] { _request(); }))
            return;
    _request();
}

void EquipIntensifyTipFrame::_request() {
    RequestEquipmentStrengthen(ForgePage::OrderOf(m_chosen), piece().id);
    Close(true);
}
