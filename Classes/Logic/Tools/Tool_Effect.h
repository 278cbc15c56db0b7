// Effects that many screens share: greying, fading and popping, sliding rows, shaking boxes, glowing cells.
#pragma once
#include "engine/Geometry.h"
#include "engine/Handler.h"

class D_Canvas;
class D_Control;
class D_Image;
class D_Label;
class D_ListBox;
class D_ProgressEx;

namespace engine {
class Node;
class Sprite;
}  // namespace engine

// ---- states
void Tool_SetGray(D_Control* control, bool gray);  // for buttons, also inside canvases
void Tool_SetButtonEnabled(D_Control* control, bool enabled);
void Tool_SetOpacity(engine::Node* node, u8 opacity);  // includes the node's children
void Tool_SetOpacityModify(engine::Node* node, bool modifies);

// ---- fades, pops and slides; `done` is called at the end
using EffectDone = engine::Handler<void()>;
void Tool_imgHideAction(D_Image* image, float seconds, EffectDone done = {});
void Tool_lblHideAction(D_Label* label, float seconds, EffectDone done = {});
// done: called as soon as a picture has taken the bar's place.
void Tool_proHideAction(D_ProgressEx* bar, float seconds, EffectDone done = {});
void Tool_scaleAction(engine::Node* node, float seconds, EffectDone done = {});  // the node pops up and disappears
void Tool_listAction(D_ListBox* list, int removedRow, float delay, EffectDone done = {});  // closes the row's gap

// ---- animations
void PlayBreathingAnim(engine::Node* node);
void Tool_PlayBoxShakeAnim(D_Control* control, bool start);
engine::Sprite* Tool_CreateAnimation(float frameSeconds, const std::string& sheet, const std::string& texture,
                                     const std::vector<std::string>& frames);
void Tool_UpdateAnimation(engine::Sprite* sprite, float frameSeconds, const std::vector<std::string>& files);
// Shows a countdown as a ring of dots, clockwise. True once the time has run out.
bool ExtendedAnimation_ClockwiseProgressBar(const std::vector<engine::Sprite*>& dots, float& remaining, float total,
                                            float elapsed, engine::Color from, engine::Color to);

// ---- cells and badges; glows return the effect's handle, or -1 for a quality without a glow
int Tool_setItemEffectPlay(D_Canvas* cell, int quality);
int Tool_setItemEffectPlayEX(D_Canvas* cell, int quality);
int Tool_setEquipEffectPlayEX(D_Canvas* cell, int quality);
int Tool_GetDestinyEffectId(int grade);
// medals: the folder with the pictures for the best three
void Tool_FillRankInfo(int rank, D_Image* badge, D_Label* label, const char* medals = "chatnew");
void Tool_bindPcIdCash(D_Canvas* cell, int shopItem);  // shows the starlight that comes with the purchase
