/*
 * Turns a task's conditions into pictures and sentences. SmithyTaskPopFrame::Show looks up the
 * task and, for each entry of TaskTerm, has ShowSmithyCondition draw the picture and textOf write
 * the sentence. ShowSmithyCondition works on a canvas alone, so it can also fill cells outside
 * this frame.
 */
#include "Classes/UI/Smithy/SmithyTaskPopFrame.h"

#include <span>

#include "Classes/DBC/GetTextInfo.h"
#include "Classes/DBC/Phrase.h"
#include "Classes/DBC/StaticDB_SmithyTask.h"
#include "uitoolkit/D_Canvas.h"

// Cells come with either of two sets of control names, so the names are probed first. The
// picture's range check relies on the enum order from Star to Camp.
void ShowSmithyCondition(D_Canvas& place, const T_SmithyTaskHeroCond& condition) {
    constexpr int RedHeroes = 4;
    const char* picture = place.GetControl("ItemImg") ? "ItemImg" : "Image";
    const char* number = place.GetControl("StarLabel") ? "StarLabel" : "Label";
    place.Visible({{picture, condition.kind >= SmithyCondition_Star && condition.kind <= SmithyCondition_Camp},
                   {number, condition.kind == SmithyCondition_Star}});
    if (condition.kind == SmithyCondition_Star) {
        place.Image(picture, "ui/res/common/star01.png");
        place.Text(number, "%d", condition.value);
    }
    // The picture numbers run against the values: quality 0 shows herotag_4, quality 3 shows
    // herotag_1.
    if (condition.kind == SmithyCondition_Quality)
        place.Image(picture, "ui/res/herotag/herotag_%d.png", RedHeroes - condition.value);
    if (condition.kind == SmithyCondition_Camp) place.Image(picture, "ui/res/Protector/icon_%d.png", condition.value);
}

// The cast turns a negative index into a huge one, so a single comparison catches both ends and
// gives an empty name.
static const char* nameIn(std::span<const int> names, int i) {
    return size_t(i) < names.size() ? GetTextInfo(names[size_t(i)]) : "";
}

// Qualities count from 0 but camps from 1: camp 1 reads Camps[0], and camp 0 becomes index -1,
// which nameIn answers with "". An unknown kind gives an empty text.
static std::string textOf(const T_SmithyTaskHeroCond& condition) {
    constexpr int Stars = 160400, Quality = 160401, Camp = 160402;
    constexpr int Qualities[] = {60101, 36101, 34046, 34576}, Camps[] = {125503, 125504, 125505, 125673, 125696};
    switch (condition.kind) {
        case SmithyCondition_Star:
            return FormatText(GetTextInfo(Stars), {condition.value});
        case SmithyCondition_Quality:
            return FormatText(GetTextInfo(Quality), {nameIn(Qualities, condition.value)});
        case SmithyCondition_Camp:
            return FormatText(GetTextInfo(Camp), {nameIn(Camps, condition.value - 1)});
    }
    return "";
}

void SmithyTaskPopFrame::Show(int id) {
    const T_SmithyTaskData* task = StaticDB::GetSmithyTaskData(id);
    if (!task) return;
    // The using-declaration in the class lets true reach the base's Show; without it, true would
    // become task 1 and this method would call itself.
    Show(true);
    SetTitleId(Phrase::GoodToKnow);
    Get<D_Canvas>("#CanvasInfo")->ForEach("Item_%d", 0, 2, [task](D_Canvas& place, int i) {
        // Places beyond the task's conditions are hidden, and must return before TaskTerm is
        // indexed.
        place.setVisible(size_t(i) < task->TaskTerm.size());
        if (size_t(i) >= task->TaskTerm.size()) return;
        ShowSmithyCondition(place, task->TaskTerm[size_t(i)]);
        place.Text("ItemLabel", textOf(task->TaskTerm[size_t(i)]));
    });
}
