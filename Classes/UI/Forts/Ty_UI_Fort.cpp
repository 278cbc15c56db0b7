/*
 * Draws one fort as a clone of a template on the map and keeps it in step with the manager's data.
 * Changes just mark the fort through Touch; the next Update clears the mark and redraws camp name,
 * fight and rally signs, flag and line-ups. ShowInfo and ShowOccupy can also be called apart from
 * that. ShowOccupy counts the shared countdown down itself, so its callers set the pace, and
 * m_longest, raised by Update, gives the full length of its bar.
 */
#include "Classes/UI/Forts/Ty_UI_Fort.h"

#include "Classes/Logic/Forts/ConsortiaTerritoryMgr.h"
#include "Classes/UI/Forts/TerritoryFrame.h"
#include "Classes/UI/Forts/Ty_UI_Troop.h"
#include "map/INode.h"
#include "map/NodeManager.h"
#include "uitoolkit/D_Canvas.h"
#include "uitoolkit/D_Image.h"
#include "uitoolkit/D_ProgressEx.h"
#include "uitoolkit/D_UI.h"

static ConsortiaTerritoryMgr* war() { return ConsortiaTerritoryMgr::m_pThis; }
static float scale() { return D_UI::m_pThis->GetFixedScale(); }

Ty_UI_Fort::Ty_UI_Fort(D_Canvas& map, const T_Ty_FortData& data) : m_data(data) {
    constexpr float Grounds[] = {0.33f, 0.38f, 0.33f, 0.4f};  // height of the ground in the fort's picture, by look
    // Clamped so that an unexpected look still finds a picture: 0 gives index 0, 9 gives index 3.
    const size_t look = size_t(std::clamp(data.show, 1, 4)) - 1;
    m_widget = static_cast<D_Canvas*>(TerritoryFrame::GetTemplate(look)->Clone());
    m_widget->setVisible(true);
    m_widget->SetTouchEnable(true);
    m_widget->SetZoomEnable(false);
    m_widget->setIgnoreAnchor(false);
    // The fort's spot on the map lies at the ground in its picture, not at the picture's middle;
    // _showLineup relies on this too.
    m_widget->setAnchor({0.5f, Grounds[look]});
    m_widget->setPosition(data.at * scale());
    m_widget->setTag(data.id);
    m_widget->HideLeftovers({"LabelNum"});
    for (const char* sign : {"ImageFight", "ImageRally", "ImageRallyFloorRing"})  // an effect may play there
        m_widget->Get<D_Image>(sign)->ClearImage();
    map.Append(m_widget, FormatText("%d_Fort", {data.id}));
}

void Ty_UI_Fort::SetRally(bool rally) {
    m_hasRally = rally;
    Touch();
}

void Ty_UI_Fort::Update() {
    const MsgTerritoryFort* fort = std::exchange(m_isChanged, false) ? war()->GetTerritoryFort(m_data.id) : nullptr;
    if (!fort) return;
    // A later, smaller value must not shorten the bar: after 60, a report of 45 leaves 60 as the
    // full time.
    if (fort->countdown) m_longest = std::max<int>(m_longest, fort->countdown);
    _showCamp();
    const bool isCamp = m_data.type == 1, isEmptyCamp = isCamp && !fort->owner;
    _showFight(fort->inBattle && !isCamp);
    _showRally();
    m_widget->Visible("ImageFlag", !isEmptyCamp);
    // During the countdown the owner's flag is shown in CountdownCanvas instead.
    m_widget->Image("ImageFlag", war()->GetTyConsoritiaFlagRes(fort->countdown ? 0 : fort->owner));
    _showLineup();
    ShowInfo();
}

void Ty_UI_Fort::_showCamp() {
    if (m_data.type != 1) return;
    const auto alliance = war()->GetTyConsortiaByCampFortID(m_data.id);
    m_widget->Text("LabelName", alliance ? alliance->Name() : "");
}

static void play(D_Canvas& widget, const char* path, int node, bool isOn, float size) {
    D_Control* place = widget.Get(path);
    // The number of the effect is also its tag, so a running effect is found and goes on instead
    // of starting anew.
    engine::Node* shown = place->getChildByTag(node);
    if (!isOn && shown) place->removeChild(shown);
    if (!isOn || shown) return;
    INode* sign = NodeManager::GetInstance()->GetNode(node, 1);
    if (!sign) return;
    sign->Play(0);
    sign->setScale(sign->getScale() * size);
    sign->setPosition(float(place->_width()) / 2, float(place->_height()) / 2);
    place->addChild(sign, 0, node);
}

void Ty_UI_Fort::_showFight(bool inBattle) { play(*m_widget, "ImageFight", 20415, inBattle, 0.6f * scale()); }

void Ty_UI_Fort::_showRally() {
    const float rings[] = {1, 0.5f * scale(), 0.6f * scale(), 0.7f * scale()};  // by look; a camp's keeps its size
    play(*m_widget, "ImageRally", 20416, m_hasRally, scale());
    play(*m_widget, "ImageRallyFloorRing", 2139, m_hasRally, rings[std::clamp(m_data.show, 1, 4) - 1]);
}

void Ty_UI_Fort::_showLineup() {
    // Offsets by the number of line-ups: two stand at -22 and 22. There are rows for up to three,
    // so no more may rest at one fort.
    static const std::vector<std::vector<int>> Places{{}, {6}, {-22, 22}, {-46, -4, 34}};
    std::vector<Ty_UI_Troop*> troops;
    for (int i = 0; i < TerritoryLineups; ++i) {
        const TerritoryLineup* lineup = war()->GetTerritoryLineup(i);
        // A moving line-up is placed by Ty_UI_FortLine and must not be pulled back here.
        if (lineup && lineup->fort == m_data.id && !war()->IsTerritoryLineupMoving(i))
            troops.push_back(TerritoryFrame::m_pThis->GetTroop(i));
    }
    // From the anchor to the lower edge in whole units: a height of 150 at 0.33 gives 49.
    const float below = float(int(float(m_widget->_height()) * m_widget->getAnchor().y));
    for (size_t i = 0; i < troops.size(); ++i)
        troops[i]->GetNode()->setPosition(m_widget->getPositionX() + float(Places[troops.size()][i]) * scale(),
                                          m_widget->getPositionY() - below);
}

void Ty_UI_Fort::ShowInfo() {
    const FortInfo* info = war()->GetCheckFortInfo(m_data.id);
    m_widget->Visible({{"InfoCanvas", info && !info->attackers}, {"FightInfoCanvas", info && info->attackers}});
    if (!info) return;
    m_widget->Text("InfoCanvas.NumLabel", "%d", int(info->defenders));
    m_widget->Text("FightInfoCanvas.AtkLabel", "%d", int(info->attackers));
    m_widget->Text("FightInfoCanvas.DefLabel", "%d", int(info->defenders));
}

void Ty_UI_Fort::ShowOccupy() {
    MsgTerritoryFort* fort = war()->GetTerritoryFort(m_data.id);
    const bool isOccupied = fort && fort->countdown;
    m_widget->Visible("CountdownCanvas", isOccupied);
    if (!isOccupied) {
        m_longest = 0;
        return;
    }
    auto* countdown = m_widget->Get<D_Canvas>("CountdownCanvas");
    countdown->Image("ImageFlag", war()->GetTyConsoritiaFlagRes(fort->owner));
    countdown->Text("LabelTime", "%ds", int(fort->countdown));
    // The label shows the time before this step and the bar the time after it: 10 of 10 gives
    // "10s" and a bar of 9.
    --fort->countdown;
    auto* bar = countdown->Get<D_ProgressEx>("Progess");
    bar->SetMaximum(m_longest);
    bar->SetContentValue(fort->countdown);
}
