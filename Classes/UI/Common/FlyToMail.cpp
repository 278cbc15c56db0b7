/*
 * Lets rewards fly from their places on a screen to the mail control of the city. FromItemsOf
 * pairs rewards with item cells; FlyToMail builds a flying cell for each, and Fly starts the
 * effect and hangs the cell on it. LightMail adds one effect for the whole group. Flights without
 * an arrival handler are tied to the screen, while those with one are not, so the caller has to
 * keep their handles for EndFlights.
 */
#include "Classes/UI/Common/FlyToMail.h"

#include "Classes/Logic/Tools/Tool_Layout.h"
#include "Classes/Logic/scene/UIEffectPlayer.h"
#include "Classes/UI/Common/Cells/D_ItemNewCanvas.h"
#include "Classes/UI/Common/Cells/ItemIn.h"
#include "Classes/UI/Common/GameFrame.h"
#include "Classes/UI/Common/PlainReward.h"
#include "uitoolkit/D_Canvas.h"
#include "uitoolkit/D_ListBox.h"
#include "uitoolkit/D_UI.h"

using namespace engine;

// A screen that closes takes along what flies over it, so that it doesn't fly on when the screen opens again.
static int endWith(D_Control* screen, int flight) {
    size_t slot = 8;  // the first ones are the screen's own
    while (UIEffectPlayer::GetInstance()->getChild(screen->getEffectTag(slot))) ++slot;
    screen->setEffectTag(flight, slot);
    return flight;
}

int Fly(D_Control* thing, D_Control* screen, D_Control* from, D_Control* to, const Flight& flight) {
    auto* effects = UIEffectPlayer::GetInstance();
    const int handle = effects->PlayEffect(flight.effect, screen, from, flight.arrived, 0, to);
    // Nothing has been done to the thing yet if the effect doesn't start.
    if (handle < 0) return -1;
    // The extra node puts the centre of the thing, not its corner, on the path and makes it scale
    // around the centre. A thing of 96 by 96 sits at -48, -48 inside it.
    Node* middle = autorelease(new Node);
    thing->setVisible(true);
    thing->setPosition(float(-(thing->_width() / 2)), float(-(thing->_height() / 2)));
    middle->addChild(thing);
    effects->AddTexture(handle, middle, flight.size * D_UI::m_pThis->GetFixedScale());
    return flight.arrived ? handle : endWith(screen, handle);  // an awaited arrival must come
}

int FlyToMail(D_Control* screen, D_Control* place, const TypeResInfoBig& reward, const Flight& flight) {
    constexpr int Side = 96;
    D_Control* mail = GameFrame::m_pThis->GetEmailCanvas();
    if (!mail || PictureOf(reward).empty()) return -1;
    auto* canvas = dynamic_cast<D_Canvas*>(place);
    D_Control* start = canvas ? canvas->GetControl("Effect") : nullptr;
    // Autoreleased: if the flight fails, the cell goes away by itself, and otherwise the node in
    // Fly holds it.
    auto* cell = autorelease(new D_Canvas(GetFixedPos(Side), GetFixedPos(Side)));
    ItemIn(*cell).SetTypeResInfoBig(reward);
    return Fly(cell, screen, start ? start : place, mail, flight);
}

int LightMail(D_Control* screen) {
    constexpr int Arrival = 160;
    return endWith(screen, UIEffectPlayer::GetInstance()->PlayEffect(Arrival, screen, nullptr, {}, 0,
                                                                     GameFrame::m_pThis->GetEmailCanvas()));
}

std::vector<int> FlyToMail(D_Control* screen, const std::vector<Mailed>& rewards, Flight flight) {
    std::vector<int> effects;
    for (const auto& [place, reward] : rewards) {
        const int handle = FlyToMail(screen, place, reward, flight);
        // A reward that can't fly doesn't use up the handler; the next one that starts gets it. If
        // none starts, the result is empty and the handler is not called.
        if (handle < 0) continue;
        effects.push_back(handle);
        // Later flights have no handler and so end with the screen.
        flight.arrived = {};
    }
    if (!effects.empty()) effects.push_back(LightMail(screen));
    return effects;
}

void EndFlights(std::vector<int>& flights) {
    // The list is emptied first, so a second call stops nothing twice.
    for (int flight : std::exchange(flights, {})) UIEffectPlayer::GetInstance()->StopEffect(flight, 1);
}

static void collectItems(D_Control* place, std::vector<D_Control*>& items) {
    if (auto* list = dynamic_cast<D_ListBox*>(place))
        for (int row = 0; row < list->Count(); ++row) collectItems(list->Data(row), items);
    auto* canvas = dynamic_cast<D_Canvas*>(place);
    // A hidden canvas is skipped with all that it holds.
    if (!canvas || !canvas->isVisible()) return;
    // An item cell is a canvas too, but its parts are not searched.
    if (dynamic_cast<D_ItemNewCanvas*>(canvas)) return items.push_back(canvas);
    for (D_Control* part : canvas->GetControls()) collectItems(part, items);
}

std::vector<Mailed> FromItemsOf(D_Control* place, const std::vector<TypeResInfoBig>& rewards) {
    std::vector<D_Control*> items;
    collectItems(place, items);
    std::vector<Mailed> mailed;
    // Paired by order: with two cells and three rewards, the third starts from the place itself.
    for (size_t n = 0; n < rewards.size(); ++n) mailed.push_back({n < items.size() ? items[n] : place, rewards[n]});
    return mailed;
}
