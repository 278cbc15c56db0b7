/*
 * Sizes, mirrors and stacks the lines of the chats. FitChatBubble makes a bubble as large as its
 * text and FillChatSpeaker adds head, name and time; for the player's own lines it also places the
 * bubble by its width, so the size has to be final by then. ArrangeChatLines stacks the finished
 * lines and decides whether the view follows the newest one.
 */
#include "Classes/UI/Chat/ChatBubble.h"

#include "Classes/DBC/GetTextInfo.h"
#include "Classes/Logic/Player/PlayerBase.h"
#include "Classes/Logic/Tools/PlainText.h"
#include "Classes/Logic/Tools/Tool_Time.h"
#include "Classes/UI/Chat/ChatFrame.h"
#include "Classes/UI/Common/Cells/D_AvatarCanvas.h"
#include "uitoolkit/D_Image.h"
#include "uitoolkit/D_Label.h"
#include "uitoolkit/D_ScrollViewEx.h"
#include "uitoolkit/D_UI.h"

using namespace engine;

static float scale() { return D_UI::m_pThis->GetFixedScale(); }

ChatLine SaidBy(i64 user, const std::string& name, const std::string& text, HeadInfo head) {
    ChatLine said;
    said.user = user;
    said.name = PlainText(name);
    said.text = PlainText(text);
    // Keeps the text as it came in, while the shown text goes through PlainText. FillChatSpeaker
    // passes it to the avatar.
    said.report = text;
    said.head = head;
    return said;
}

void FitChatBubble(D_Canvas& canvas, const std::string& text, int widestText) {
    const float s = scale();
    auto* label = canvas.Get<D_Label>("CanvasContent.LabelContent");
    auto* bubble = canvas.Get<D_Canvas>("CanvasContent");
    if (!label || !bubble) return;
    const float widest = float(widestText) * s;
    // The text is first measured as a single line. Only if it reaches the widest size is it set
    // again with wrapping, so short texts get narrow bubbles.
    label->SetMultline(false);
    label->setContentSize({widest, 28 * s});
    label->SetText(text, true);
    if (label->getFontContentSize().width >= widest) {
        label->SetMultline(true);
        label->SetText(text, true);
    }
    const Size size = label->getFontContentSize();
    const int before = bubble->_height();
    // At scale 1, a text of 200 by 20 gives a bubble of 272 by 54, since less than 28 in height
    // counts as 28.
    bubble->setContentSize({size.width + 72 * s, std::max(size.height, 28 * s) + 26 * s});
    label->setContentSize({size.width + 2, size.height});
    label->setPositionY((float(bubble->_height()) - size.height) / 2);
    const int grown = bubble->_height() - before;
    canvas.setContentSize({float(canvas._width()), float(canvas._height() + grown)});
    // What is listed before the bubble lies above it and moves up by the growth; the loop ends at
    // the bubble, so later controls stay. A bubble that grows from 54 to 86 lifts the name by 32.
    for (const auto& above : canvas.GetControls()) {
        if (above.get() == bubble) break;
        above->setPositionY(above->getPositionY() + float(grown));
    }
    if (D_Control* translate = canvas.GetControl("ImgTranslate"))
        translate->setPositionX(bubble->getPositionX() + float(bubble->_width()) + 10 * s);
}

static std::string timeOf(u32 time) {
    constexpr u32 Dates = 100000;  // smaller numbers are a time of day
    return time > Dates ? FormatTime2RegularDate(time, true) : FormateDateTime(int(time), false);
}

static void placeLeft(D_Control* label, float x) {
    // The cast also accepts null and then yields null, so callers can pass the result of
    // GetControl unchecked.
    if (auto* text = dynamic_cast<D_Label*>(label)) text->SetHorizontalAlignment(Text_Left);
    if (label) label->setPositionX(x);
}

static void mirrorContent(D_Canvas& bubble) {
    const float s = scale();
    for (const char* length : {"CanvasVoice.LabelTime", "LabelTime"})  // of a voice clip
        placeLeft(bubble.GetControl(length), 20 * s);
    if (D_Control* text = bubble.GetControl("LabelContent")) text->setPositionX(30 * s);
    if (D_Control* voice = bubble.GetControl("CanvasVoice")) voice->setPositionX(110 * s);
    if (D_Control* waves = bubble.GetControl("CanvasVoice.ImgVoice")) waves->setRotationY(0);
    if (auto* emoji = dynamic_cast<D_Image*>(bubble.GetControl("ImgEmoji")))
        emoji->setPositionX((emoji->GetImageName().find('_') == std::string::npos ? 30 : 8) * s);
    if (D_Control* gift = bubble.GetControl("ImgSnatch")) {
        gift->setPositionX(30 * s);
        // Both labels start 10 beyond the gift picture: at scale 1, with a picture 60 wide, at
        // 100.
        for (const char* label : {"L_1", "L_2"})
            placeLeft(bubble.GetControl(label), gift->getPositionX() + float(gift->_width()) + 10 * s);
    }
}

// The patterns are drawn for lines of others; the player's own lines are mirrored.
void FillChatSpeaker(D_Canvas& canvas, const ChatLine& line, float right) {
    constexpr int SystemName = 34825;
    const float s = scale();
    const bool isMine = line.user == GetUserId();
    if (auto* head = dynamic_cast<D_AvatarCanvas*>(canvas.GetControl("CanvasAvatar"))) {
        head->SetAvatar(line.head);
        // A line with user -1 has no player behind it, so the head gets no user to touch.
        if (line.user != -1) head->SetTouchUserId(line.user);
        head->SetArgParam(line.kind == ChatLine_Text ? line.report : "");
        if (isMine) head->setPositionX(right - 108 * s);
    }
    auto* name = canvas.Get<D_Label>("LabelName");
    name->SetText(line.speaker ? GetTextInfo(SystemName) : line.name);
    const float width = name->getFontContentSize().width;
    name->setContentSize({width + 2, float(name->_height())});
    if (isMine) {
        // The name of the player's own line ends 132 before the right limit: with right = 600 and
        // a width of 80 it starts at 388, at scale 1.
        name->setPositionX(right - width - 132 * s);
        name->SetColor({153, 221, 114});
    }
    if (auto* time = dynamic_cast<D_Label*>(canvas.GetControl("LabelTime")); time && line.time) {
        time->setVisible(true);
        time->SetText(timeOf(line.time));
        const float length = time->getFontContentSize().width + 2;
        time->setContentSize({length, float(time->_height())});
        // The time stands on the inner side of the name, to the left of the player's own name and
        // to the right of others.
        time->setPositionX(name->getPositionX() + (isMine ? -length - 10 * s : width + 10 * s));
    }
    auto* bubble = isMine ? dynamic_cast<D_Canvas*>(canvas.GetControl("CanvasContent")) : nullptr;
    if (!bubble) return;
    if (!bubble->GetControl("ImgSnatch") && !bubble->GetControl("Eme"))
        bubble->SetBackground(Img_File, "ui/res/chatnew/dialog_02.png");
    bubble->setPositionX(right - float(bubble->_width()) - 114 * s);
    mirrorContent(*bubble);
}

bool ArrangeChatLines(D_ScrollViewEx& view, const D_Canvas* added) {
    D_Canvas* content = view.GetContent();
    const float seen = view.getViewSize().height, offset = view.GetViewOffset().y;
    // The view counts as being at the newest line when its offset is within half a unit of the
    // lower end, or when all lines fit into it.
    const bool readsNewest = offset > -0.5f || float(content->_height()) <= seen;
    float height = 0;
    const auto& lines = content->GetControls();
    // Runs from the last line to the first, because the newest is last and lies at the bottom. If
    // it is 40 high, the one before it gets y = 40.
    for (size_t i = lines.size(); i-- > 0; height += float(lines[i]->_height())) lines[i]->setPositionY(height);
    view.setContentSize({float(content->_width()), std::max(height, seen)});
    const float shifted = std::min(offset - (added ? float(added->_height()) : 0), 0.f);
    view.AdjustViewOffset({0, readsNewest ? 0 : std::max(shifted, std::min(seen - height, 0.f))});
    return readsNewest;
}
