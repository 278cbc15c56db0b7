/*
 * Queues notices of two lines and plays them in turn. ShowMsg appends to the queue, and _play
 * shows the front entry, which stays in the queue until the background has faded. The callback at
 * the end of that fade removes it and starts the next one, if there is one.
 */
#include "Classes/UI/GuildWar/GVGMsgInfoFrame.h"

#include "Classes/DBC/GetTextInfo.h"
#include "engine/Action.h"
#include "uitoolkit/D_Canvas.h"
#include "uitoolkit/D_Label.h"

#define NOTICE "GVGMsgInfoCanvas."

void GVGMsgInfoFrame::ShowMsg(const std::string& first, const std::string& second, engine::Color firstColor,
                              engine::Color secondColor) {
    if (!IsShow()) Show();
    m_queue.push_back({{first, second}, {firstColor, secondColor}});
    // A size of 1 means that nothing was playing. With more, the callback in _play reaches the new
    // notice in its turn.
    if (m_queue.size() == 1) _play();
}

void GVGMsgInfoFrame::ShowMsgWithTextID(int first, int second, int firstColor, int secondColor) {
    constexpr engine::Color Colors[] = {Plain, Bad, Good};
    // Kinds other than 0 and 1 give Good, so the index stays inside the array.
    const auto color = [&](int kind) { return Colors[kind == 0 || kind == 1 ? size_t(kind) : 2]; };
    ShowMsg(GetTextInfo(u32(first)), GetTextInfo(u32(second)), color(firstColor), color(secondColor));
}

void GVGMsgInfoFrame::_play() {
    using namespace engine::act;
    constexpr float Seconds = 4;
    const T_GVGMsgInfo& notice = m_queue.front();
    for (size_t line = 0; line < notice.texts.size(); ++line) {
        auto* label = Get<D_Label>(FormatText(NOTICE "TipLabel_%d", {line + 1}));
        label->SetText(notice.texts[line]);
        label->SetColor(notice.colors[line]);
        label->stopAllActions();
        label->setOpacity(255);
        label->runAction(fadeOut(Seconds));
    }
    D_Control* ground = Get(NOTICE "bgImg");
    ground->stopAllActions();
    ground->setOpacity(255);
    ground->runAction(sequence({fadeOut(Seconds), call([this] {
                                    m_queue.pop_front();
                                    if (!m_queue.empty()) _play();
                                })}));
}

void GVGMsgInfoFrame::Close(bool) {
    if (!IsShow()) return;
    // This also drops the callback, which would otherwise pop from the emptied queue.
    Get(NOTICE "bgImg")->stopAllActions();
    m_queue.clear();
    BaseFrame::Close(false);
}
