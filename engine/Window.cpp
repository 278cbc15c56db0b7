/*
 * Centres the picture in the window at one scale for both axes, and turns window positions,
 * counted from the top, into picture points, counted from the bottom.
 */
#include "engine/Window.h"

#include "engine/Director.h"

namespace engine {

void fitPicture(Size window) {
    const Size picture = Director::instance()->getWinSize();
    // A picture of 800 x 600 in a window of 1000 x 600 gets the scale 1 and 100 pixels at either
    // side.
    const Size size = picture * std::min(window.width / picture.width, window.height / picture.height);
    pictureInWindow = {{(window.width - size.width) / 2, (window.height - size.height) / 2}, size};
}

Point fromWindow(float x, float fromTop) {
    const Size picture = Director::instance()->getWinSize();
    const Rect& place = pictureInWindow;
    const float scale = place.size.width > 0 ? place.size.width / picture.width : 1;
    // Above the picture is as much room as below.
    return {(x - place.minX()) / scale, picture.height - (fromTop - place.minY()) / scale};
}

}  // namespace engine
