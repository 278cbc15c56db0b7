/*
 * Gives screens ready-made effects: grey and opacity for whole trees of controls, fades and slides
 * that report their end, looping animations, and the dressing of cells and badges. Most of the
 * motion is handed to the engine as actions and goes on after the call returns, with `done`
 * appended to the action it waits for. The clockwise bar is different: its caller must step it and
 * keep the remaining time.
 */
#include "Classes/Logic/Tools/Tool_Effect.h"

#include "Classes/DBC/Phrase.h"
#include "Classes/DBC/StaticDB_CashShop.h"
#include "Classes/Logic/scene/UIEffectPlayer.h"
#include "engine/Action.h"
#include "engine/Sprite.h"
#include "uitoolkit/D_Button.h"
#include "uitoolkit/D_Image.h"
#include "uitoolkit/D_Label.h"
#include "uitoolkit/D_ListBox.h"
#include "uitoolkit/D_ProgressEx.h"

using namespace engine;

namespace {

// `done` may be empty; then the action is returned as it is.
IntervalAction* then(IntervalAction* action, EffectDone done) {
    return done ? act::sequence({action, act::call(std::function<void()>(done))}) : action;
}

void loop(Sprite* sprite, const std::vector<Ptr<SpriteFrame>>& frames, float frameSeconds) {
    if (!frames.empty()) sprite->runAction(act::forever(act::animate(frames, frameSeconds)));
}

// Effects are numbered in a row by quality: with 315 for quality 1, quality 3 plays 317. A quality
// out of range plays nothing and gives -1.
int glow(D_Canvas* cell, int quality, int first, int last, int effectOfFirst) {
    if (quality < first || quality > last) return -1;
    return UIEffectPlayer::GetInstance()->PlayEffect(effectOfFirst + quality - first, cell);
}

// The difference is an int, so it may be negative: from 200 to 100 at 0.25 gives 175.
u8 between(u8 from, u8 to, float part) { return u8(from + (to - from) * part); }

}  // namespace

// ---- states

void Tool_SetGray(D_Control* control, bool gray) {
    // Only canvases and buttons are handled; a canvas passes the state down to what it holds, and
    // other kinds stay as they are.
    if (auto* canvas = dynamic_cast<D_Canvas*>(control)) {
        for (const auto& child : canvas->GetControls()) Tool_SetGray(child, gray);
    } else if (auto* button = dynamic_cast<D_Button*>(control)) {
        button->SetGray(gray);
    }
}

void Tool_SetButtonEnabled(D_Control* control, bool enabled) {
    if (!dynamic_cast<D_Canvas*>(control) && !dynamic_cast<D_Button*>(control)) return;
    Tool_SetGray(control, !enabled);
    // Touch is switched on the control itself, while the grey goes down to its children.
    control->SetTouchEnable(enabled);
}

void Tool_SetOpacity(Node* node, u8 opacity) {
    // Nodes with these tags change their own opacity, but what lies below them is left alone.
    constexpr std::array keepTheirChildren{200, 250};
    if (std::ranges::count(keepTheirChildren, node->getTag()) == 0)
        for (Node* child : node->getChildren()) Tool_SetOpacity(child, opacity);
    node->setOpacityModifiesColor(true);
    node->setOpacity(opacity);
}

void Tool_SetOpacityModify(Node* node, bool modifies) {
    for (Node* child : node->getChildren()) Tool_SetOpacityModify(child, modifies);
    node->setOpacityModifiesColor(modifies);
}

// ---- fades, pops and slides

void Tool_imgHideAction(D_Image* image, float seconds, EffectDone done) {
    if (image->IsGray()) return image->setVisible(false);
    image->runAction(then(act::fadeOut(seconds), done));
}

void Tool_lblHideAction(D_Label* label, float seconds, EffectDone done) {
    const auto& children = label->getChildren();
    if (!children.empty()) children.back()->runAction(then(act::fadeOut(seconds), done));
}

void Tool_proHideAction(D_ProgressEx* bar, float seconds, EffectDone done) {
    for (Node* child : bar->getChildren()) child->runAction(then(act::fadeOut(seconds), done));
}

void Tool_scaleAction(Node* node, float seconds, EffectDone done) {
    // The node hops up by 10, swells to 1.5, returns to 1 and collapses to 0, which takes about
    // 0.6 of `seconds`. `done` runs after the collapse; then the node, now without size, goes back
    // to its place, ready for the next use.
    const Point place = node->getPosition();
    node->runAction(act::sequence({act::moveTo(0.1f * seconds, place + Point(0, 10)),
                                   act::scaleTo(0.3f * seconds, 1.5f), act::scaleTo(0.2f * seconds, 1),
                                   then(act::scaleTo(0.01f, 0), done), act::moveTo(0.001f, place)}));
}

// Closes the gap of a removed row: the rows behind it slide up by one height. `done` is called
// once, after the first moving row's slide and `delay`, or at once if no row moves.
void Tool_listAction(D_ListBox* list, int removedRow, float delay, EffectDone done) {
    const auto finish = [&] {
        if (done) done();
    };
    const auto& rows = list->GetItems();
    if (rows.empty()) return finish();
    const int height = rows[0]->_height();
    // Takes the first row's height for all: 5 rows of 100 in a list of 300 give -200.
    const float bottom = float(list->_height() - int(rows.size()) * height);
    if (list->GetViewOffset().y <= bottom) list->GetTableView()->setContentOffset({0, bottom}, true);
    bool isFirst = true;
    for (size_t i = size_t(removedRow) + 1; i < rows.size(); ++i) {
        if (!rows[i]->isVisible() || !rows[i]->getParent()) continue;  // a row out of sight rests
        IntervalAction* up = act::moveTo(0.2f, rows[i]->getPosition() + Point(0, height));
        // Only the first row that moves carries `delay` and `done`; otherwise `done` would run
        // once for each row.
        if (std::exchange(isFirst, false)) {
            rows[i]->stopAllActions();
            up = act::sequence({up, then(act::delay(delay), done)});
        }
        rows[i]->runAction(up);
    }
    if (isFirst) finish();
}

// ---- animations

void PlayBreathingAnim(Node* node) {
    if (!node) return;
    // Gives 5 to 24, so a half breath lasts 1.05 to 1.24 seconds and stretches the node by 0.5 to
    // 2.4 percent. Nodes that start together thus drift out of step.
    const auto some = [] { return 5 + rand() % 20; };
    const float seconds = 1 + some() / 100.f, height = 1 + some() / 1000.f;
    node->stopAllActions();
    node->setScale(1);
    // Scaling works from the anchor, so the lower edge stays still while the height changes.
    node->setAnchor({0.5f, 0});
    node->runAction(act::forever(act::sequence({act::scaleTo(seconds, 1, height), act::scaleTo(seconds, 1)})));
}

void Tool_PlayBoxShakeAnim(D_Control* control, bool start) {
    constexpr int Shaking = 11;
    // The tag tells whether a shake is running, so repeated calls neither stack shakes nor restart
    // one.
    if (start == bool(control->getActionByTag(Shaking))) return;
    if (!start) {
        control->stopActionByTag(Shaking);
        return control->setRotation(0);
    }
    // The random wait of up to 0.49 seconds is drawn once and repeated in each round, so boxes
    // started together shake at different times.
    Action* shake = act::forever(
        act::sequence({act::delay(rand() % 50 * 0.01f), act::rotateTo(0.1f, -20), act::rotateTo(0.1f, 15),
                       act::rotateTo(0.05f, -10), act::rotateTo(0.05f, 5), act::rotateTo(0.05f, 0), act::delay(2)}));
    shake->setTag(Shaking);
    control->runAction(shake);
}

Sprite* Tool_CreateAnimation(float frameSeconds, const std::string& sheet, const std::string& texture,
                             const std::vector<std::string>& frames) {
    SpriteFrameCache* cache = SpriteFrameCache::instance();
    // The sheet must be in the cache before its frames can be found by name.
    cache->addSheet(sheet, texture);
    std::vector<Ptr<SpriteFrame>> pictures;
    for (const std::string& name : frames)
        if (SpriteFrame* frame = cache->find(name)) pictures.push_back(frame);
    // Names that aren't found are left out; if none is found, the result is an empty sprite that
    // doesn't move, not null.
    Sprite* sprite = pictures.empty() ? Sprite::create() : Sprite::create(pictures[0].get());
    loop(sprite, pictures, frameSeconds);
    return sprite;
}

void Tool_UpdateAnimation(Sprite* sprite, float frameSeconds, const std::vector<std::string>& files) {
    // Ends the former loop, which would otherwise go on changing the picture beside the new one.
    sprite->stopAllActions();
    std::vector<Ptr<SpriteFrame>> pictures;
    for (const std::string& file : files)
        if (Texture* picture = TextureCache::instance()->load(file))
            pictures.push_back(SpriteFrame::create(picture, Rect({}, picture->getContentSize())));
    loop(sprite, pictures, frameSeconds);
}

// The lit dots form a tail that shrinks towards its end, and as a whole when the time runs out.
bool ExtendedAnimation_ClockwiseProgressBar(const std::vector<Sprite*>& dots, float& remaining, float total,
                                            float elapsed, Color from, Color to) {
    remaining -= elapsed;
    const float left = remaining / total, gone = 1 - left;
    const Color color(between(from.r, to.r, gone), between(from.g, to.g, gone), between(from.b, to.b, gone));
    // With 8 dots and 1.25 of 10 seconds left, `gone` is 0.875, so 7 dots are lit and the tail is
    // counted down from 4. Dot 8 is hidden and dot 7, the head, has full size. Dots 6, 5 and 4 get
    // 1, 0.94 and 0.63, and those before them vanish.
    const int lit = int(std::ceil(gone * dots.size())), half = int(dots.size()) / 2;
    int place = std::min(lit, half);
    for (int i = int(dots.size()); i > 0; --i) {
        Sprite* dot = dots[i - 1];
        if (i > lit) {
            dot->setScale(0);
            continue;
        }
        dot->setColor(color);
        if (i == lit) {
            dot->setScale(1);
            continue;
        }
        const float scale = half ? float(place) / half * left * 10 : 0;
        // The factor 10 keeps the tail's front at full size until a tenth of the time is left.
        dot->setScale(scale >= 1 ? 1 : scale > 0 && place >= 2 ? scale : 0);
        --place;
    }
    return remaining <= 0;
}

// ---- cells and badges

int Tool_setItemEffectPlay(D_Canvas* cell, int quality) { return glow(cell, quality, 1, 4, 315); }
int Tool_setItemEffectPlayEX(D_Canvas* cell, int quality) { return glow(cell, quality, 1, 5, 348); }
// Starts at quality 2 with the same effects as above: equipment of quality 4 glows like an item of
// quality 3, with 350.
int Tool_setEquipEffectPlayEX(D_Canvas* cell, int quality) { return glow(cell, quality, 2, 6, 348); }

int Tool_GetDestinyEffectId(int grade) {
    // The position is the grade; the numbers don't follow its order, so they can't be computed
    // from it.
    constexpr std::array effects{467, 465, 466, 464, 463};
    return grade >= 0 && grade < int(effects.size()) ? effects[grade] : -1;
}

void Tool_FillRankInfo(int rank, D_Image* badge, D_Label* label, const char* medals) {
    constexpr std::array badges{"numglodbk", "numsilverbk", "numcopperbk"};
    const bool hasBadge = rank >= 1 && rank <= int(badges.size());
    if (badge) badge->setVisible(hasBadge);
    if (badge && hasBadge) badge->SetImage(FormatText("ui/res/%s/%s.png", {medals, badges[rank - 1]}));
    // `badge` may be null, but `label` must not be. Rank 4 hides the badge and still shows its
    // number; 0 or less counts as unranked.
    rank > 0 ? label->SetText(rank) : label->SetTextId(Phrase::Unranked);
}

void Tool_bindPcIdCash(D_Canvas* cell, int shopItem) {
    auto* amount = dynamic_cast<D_Canvas*>(cell->GetControl("PcIdCash"));
    if (!amount) return;
    const T_CashShopInfo* offer = StaticDB::GetCashShopInfo(shopItem);
    // An unknown offer counts as 0 points, which hides the amount that a reused cell may still
    // show.
    const int points = offer ? offer->points + offer->freePoints : 0;
    amount->setVisible(points > 0);
    if (points > 0) amount->Text("Label", "%d", points);
}
