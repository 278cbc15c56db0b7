/*
 * Moves the camera to a place, waits, and then moves it to the middle of the map, unless the view
 * has changed in between. The steps run as one tagged action on the map itself, so a new glance
 * replaces one that is still waiting.
 */
#include "Classes/Logic/scene/Glance.h"

#include "engine/Action.h"
#include "map/NormalMap.h"

using engine::Point;

void GlanceAt(NormalMap& map, Point place) {
    constexpr float Way = 0.5f, Rest = 2, WayBack = 1;
    constexpr int Glance = 7301;
    map.stopActionByTag(Glance);
    map.CameraMoveTo(int(place.x), int(place.y), Way);
    const auto seen = std::make_shared<Point>();
    namespace act = engine::act;
    // The delay of 0.6 seconds outlasts the camera's way of 0.5, so the stored point is where the
    // camera has come to rest. Two seconds later, a distance of more than 1 from it means that the
    // view was moved.
    engine::Action* back =
        act::sequence({act::delay(Way * 1.2f), act::call([&map, seen] { *seen = map.GetCameraPoint(); }),
                       act::delay(Rest), act::call([&map, seen] {
                           if (seen->distance(map.GetCameraPoint()) > 1) return;
                           map.CameraMoveTo(map.GetMapWidth() / 2, map.GetMapHeight() / 2, WayBack);
                       })});
    back->setTag(Glance);
    map.runAction(back);
}
