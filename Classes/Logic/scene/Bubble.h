// Signs over buildings for something that waits there. They hang on the building's node, each kind with a tag of its
// own, are made when first needed, and then shown and hidden.
#pragma once
#include "map/INode.h"
#include "uitoolkit/D_Canvas.h"
#include "uitoolkit/D_Image.h"

class D_ProgressEx;

enum E_BubbleTag : int {
    Bubble_Revival = 200,
    Bubble_Progress = 10001,
    Bubble_Collect = 10002,
    Bubble_Full = 10004,
    Bubble_Promotion = 10006,
    Bubble_SandTable = 10007,
    Bubble_SoulArms = 10008,
    Bubble_Goblin = 10009,
    Bubble_Achievements = 10010,
    Bubble_FreeFinish = 10011,
    Bubble_Synthesis = 10012,
    Bubble_Smithy = 10013,
    Bubble_Pandora = 10014,
};

namespace Bubble {

template <class T = D_Canvas>
T* Find(INode* node, int tag) {
    return static_cast<T*>(node->getChildByTag(tag));
}

// A picture in a bubble. Sizes are in the design's units, which the map's scale multiplies.
struct Icon {
    int tag;
    engine::Size size;
    float y;
    D_Handler tapped;
    bool isRimTapped = true;  // false: only the picture takes taps
    float x = 0;              // from the bubble's middle
    engine::Size bubble = {97, 115};
};
constexpr float AboveTheBar = 66;  // how much higher a bubble stands over a building that is at work

// value: the tag that the tap handler reads. Without a picture the bubble is hidden.
D_Canvas* ShowIcon(INode* node, const Icon& icon, const std::string& picture, int value);

D_Canvas* MakeText(INode* node, int tag, int textId, int width = 75);
void ShowNumber(INode* node, int tag, int number);

// A bar with the time that is left above it
void MakeBar(INode* node, int tag, int width, const char* fill);
D_ProgressEx* BarOf(INode* node, int tag);  // null: the node has no such bar
void FillBar(INode* node, int tag, int total, int done, const std::string& left);
void RemoveBar(INode* node, int tag);

void Show(D_Canvas* bubble);  // the bubble pulses
void Hide(INode* node, int tag);

}  // namespace Bubble
