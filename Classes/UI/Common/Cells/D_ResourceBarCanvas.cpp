/*
 * Shows the amount of one resource, chosen by its kind. Static BarResource objects enter their
 * looks in a shared map, and the bar looks its kind up there at each refresh and each tap on the
 * icon. A kind without an entry shows no number and no info.
 */
#include "Classes/UI/Common/Cells/D_ResourceBarCanvas.h"

#include "Classes/DBC/Find.h"
#include "Classes/Logic/Player/Player_Res.h"
#include "Classes/UI/Common/ShowRewardPopInfo.h"
#include "uitoolkit/D_CustomCache.h"

static CRegist<D_ResourceBarCanvas> s_regist("ResourceBarCanvas.xml");

// A local static is built on first use, so static BarResource objects in other files may register
// in any order of start-up.
static auto& looks() {
    static std::map<int, BarResource::Look> all;
    return all;
}
// Registering a kind again replaces its earlier look.
BarResource::BarResource(int kind, Look look) { looks()[kind] = std::move(look); }
const BarResource::Look* BarResource::Get(int kind) { return Find(looks(), kind); }

static const BarResource s_common[] = {
    {1, {"ui/res/giftbag/type_1.png", 1}},         {3, {"ui/res/giftbag/type_2.png", 2}},
    {5, {"ui/res/giftbag/type_10.png", 10}},       {10, {"ui/res/giftbag/type_3.png", 3}},
    {14, {"ui/res/giftbag/type_6.png", 6}},        {15, {"ui/res/giftbag/type_8.png", 8}},
    {16, {"ui/res/giftbag/type_7.png", 7}},        {21, {"ui/res/giftbag/type_17.png", 17}},
    {23, {"ui/res/giftbag/type_4.png", 4}},        {24, {"ui/res/giftbag/type_9.png", 9}},
    {25, {"ui/res/giftbag/type_19.png", 5, 3388}},
};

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
    const BarResource::Look* look = BarResource::Get(m_kind);
    if (look) Image("Icon", look->icon);
    // A look's own amount function goes before the count from rewards.
    const std::optional<int> amount = !look          ? std::nullopt
                                      : look->amount ? look->amount()
                                                     : int(GetResNum(look->reward, look->id));
    // An amount not known yet leaves the text empty, while a known zero shows 0.
    Text("Num", amount ? std::to_string(*amount) : "");
}

void D_ResourceBarCanvas::_showInfo() {
    const BarResource::Look* look = BarResource::Get(m_kind);
    if (look) ShowRewardPopInfo({look->reward, look->id, 0}, m_owner, 1);
}

void D_ResourceBarCanvas::_onPlus(D_Control* button) {
    // The handler runs from a copy, since it may call SetData and so replace m_plus.
    if (const Handler plus = m_plus) plus(button);
}
