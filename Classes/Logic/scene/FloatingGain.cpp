/*
 * Shows received amounts that rise from a map node by 10 units and fade within one second. A
 * single number uses a label lent by the LabelManager, while a row of rewards gets a canvas of its
 * own with icons and amounts. In both cases the movement runs on the shown node, but the clean-up
 * is timed by afterwards() on the screen's layer. The clean-up holds a Ptr, so the label or canvas
 * still exists when its second is over, even if the map has dropped it.
 */
#include "Classes/Logic/scene/FloatingGain.h"

#include "Classes/Logic/scene/LabelManager.h"
#include "engine/Action.h"
#include "map/INode.h"
#include "map/NodeScale.h"
#include "uitoolkit/D_Canvas.h"
#include "uitoolkit/D_Image.h"
#include "uitoolkit/D_Label.h"
#include "uitoolkit/D_UI.h"

// The screen's layer counts the time, because nodes of a map that isn't shown don't run actions.
static void afterwards(std::function<void()> done) {
    using namespace engine::act;
    D_UI::m_pThis->GetUILayer()->runAction(sequence({delay(1), call(std::move(done))}));
}

// The callback runs exactly once for a gain: after the second is over, or at once if no label
// could be had. A caller can therefore hang its next step on it.
void ShowFloatingGain(INode* node, int gain, engine::Color color, std::function<void()> ended) {
    D_Label* label = LabelManager::m_pThis->Create();
    if (!label) {
        if (ended) ended();
        return;
    }
    label->SetText("+" + std::to_string(gain));
    label->SetColor(color);
    node->AddTip(label);
    using namespace engine;
    label->runAction(act::together({act::moveBy(1, {0, 10}), act::fadeOut(1)}));
    // The label goes back to the pool, so unfinished actions must be stopped first. On a map that
    // isn't shown they have not run, and they would otherwise move and fade the label for its next
    // borrower.
    afterwards([label = Ptr<D_Label>(label), ended = std::move(ended)] {
        label->stopAllActions();
        LabelManager::m_pThis->Destory(label.get());
        if (ended) ended();
    });
}

namespace {

// Of a picture, as high as the row, and the amount over or beside it.
struct RewardForm {
    float width, height;
    engine::Size label;
    engine::Point place;
    const char* sign;
};
constexpr RewardForm ResourceForm{190, 52, {130, 46}, {50, 3}, "+"}, ItemForm{100, 70, {50, 50}, {65, 10}, ""};

}  // namespace

void ShowFloatingRewards(INode* node, const std::vector<FloatingReward>& rewards, bool areItems) {
    using namespace engine;
    const RewardForm& form = areItems ? ItemForm : ResourceForm;
    const auto scaled = [](float units) { return int(units * NodeScale::base); };
    // The width is scaled for one reward and then multiplied, so that it matches the steps of x
    // below exactly. Three resources at a scale of 1 give 3 * 190 = 570 by 52.
    auto* tip = autorelease(new D_Canvas(scaled(form.width) * int(rewards.size()), scaled(form.height)));
    int x = 0;
    for (const FloatingReward& reward : rewards) {
        auto* icon = autorelease(new D_Image(scaled(form.height), scaled(form.height)));
        icon->SetImage(reward.icon);
        icon->setPosition(float(x), 0);
        auto* amount = autorelease(new D_Label(scaled(form.label.width), scaled(form.label.height)));
        amount->SetBmpFont("font_1.fnt", false);
        amount->SetHorizontalAlignment(Text_Left);
        amount->SetText(form.sign + std::to_string(reward.amount));
        amount->setPosition(float(x + scaled(form.place.x)), float(scaled(form.place.y)));
        tip->Append(icon, "ProduceImage");
        tip->Append(amount, "NumLabel");
        for (D_Control* part : {static_cast<D_Control*>(icon), static_cast<D_Control*>(amount)})
            part->runAction(act::fadeOut(1));
        x += scaled(form.width);
    }
    node->AddTip(tip);
    tip->setZ(10);
    tip->runAction(act::moveBy(1, {0, 10}));
    // The canvas isn't pooled: taking it from its parent and dropping this Ptr ends its use.
    afterwards([tip = Ptr<D_Canvas>(tip)] { tip->removeFromParent(); });
}
