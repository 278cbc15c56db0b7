#include "Classes/UI/Common/Cells/D_ResourceBarCanvas.h"

#include "Classes/Logic/Event/Player_Monopoly.h"
#include "Classes/Logic/Player/Player_Res.h"
#include "Classes/Net/NetCenter/MonopolyHandler.h"
#include "Classes/UI/Common/ShowRewardPopInfo.h"
#include "uitoolkit/D_CustomCache.h"

static CRegist<D_ResourceBarCanvas> s_regist("ResourceBarCanvas.xml");

namespace {

struct BarResource {
    int kind;  // as E_UpdatePlayerType
    const char* icon;
    u16 reward, id = 0;
};

constexpr int Dumplings = 28;  // of the board game
constexpr BarResource Resources[] = {
    {1, "ui/res/giftbag/type_1.png", 1},         {3, "ui/res/giftbag/type_2.png", 2},
    {5, "ui/res/giftbag/type_10.png", 10},       {10, "ui/res/giftbag/type_3.png", 3},
    {14, "ui/res/giftbag/type_6.png", 6},        {15, "ui/res/giftbag/type_8.png", 8},
    {16, "ui/res/giftbag/type_7.png", 7},        {21, "ui/res/giftbag/type_17.png", 17},
    {23, "ui/res/giftbag/type_4.png", 4},        {24, "ui/res/giftbag/type_9.png", 9},
    {25, "ui/res/giftbag/type_19.png", 5, 3388}, {Dumplings, "ui/res/Monopoly/dumpling.png", 34},
};

const BarResource* resourceOf(int kind) {
    const auto* found = std::ranges::find(Resources, kind, &BarResource::kind);
    return found == std::end(Resources) ? nullptr : found;
}

}  // namespace

void D_ResourceBarCanvas::SetData(E_UpdatePlayerType kind, bool showPlus, BaseFrame* owner, Handler plus) {
    m_kind = kind;
    m_owner = owner;
    m_plus = std::move(plus);
    Visible("AddImage", showPlus);
    Click("Icon", &D_ResourceBarCanvas::_showInfo);
    Click("AddImage", &D_ResourceBarCanvas::_onPlus);
    Refresh();
}

void D_ResourceBarCanvas::Refresh() {
    const BarResource* resource = resourceOf(m_kind);
    if (!resource) return Text("Num", "");
    Image("Icon", resource->icon);
    if (m_kind != Dumplings) return Text("Num", "%d", GetResNum(resource->reward, resource->id));
    const auto* game = Player_Monopoly::m_pThis->GetMonopolyInfo();
    game ? Text("Num", "%d", game->dumplings) : Text("Num", "");
}

void D_ResourceBarCanvas::_showInfo() {
    const BarResource* resource = resourceOf(m_kind);
    if (resource) ShowRewardPopInfo({resource->reward, resource->id, 0}, m_owner, 1);
}

void D_ResourceBarCanvas::_onPlus(D_Control* button) {
    if (const Handler plus = m_plus) plus(button);
}
