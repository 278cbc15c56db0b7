/*
 * Edits g_nChatChannelOpen, a set of bits with one for each option on view. _initUI collects the
 * visible options in m_options, _initData turns bits into ticks, and _confirm turns ticks back
 * into bits. Taps change nothing but the ticks until the player confirms.
 */
#include "Classes/UI/Chat/ChatSettingFrame.h"

#include "Classes/DBC/GetTextInfo.h"
#include "Classes/DBC/Phrase.h"
#include "Classes/Logic/Friends/Player_Chat.h"
#include "Classes/Logic/Game/Configuration.h"
#include "Classes/UI/Chat/ChatTabs.h"
#include "Classes/UI/Common/WriteTexts.h"
#include "Classes/UI/Main/MainScreenEvents.h"

void ChatSettingFrame::_initUI() {
    constexpr E_ChatFrameTab Tabs[] = {ChatTab_World, ChatTab_Society, ChatTab_Alliance, ChatTab_Lan};
    Click("OKCanvs", &ChatSettingFrame::_confirm);
    ForEach("ItemCanvs_%d", 1, 4, [&](D_Canvas& option, int n) {
        // The tag carries the tab, from which the picture here and the label in _setText are
        // chosen.
        option.setTag(int(Tabs[n - 1]));
        option.Image("Img", "ui/res/chatnew/chat_channel_%d.png", option.getTag());
        option.Click("CheckCanvs", [&option] {
            D_Control* tick = option.Get("CheckCanvs.ImgChk");
            tick->setVisible(!tick->isVisible());
        });
        // The place in m_options is the number of the bit, so a hidden option takes none and the
        // later ones move up.
        if (option.isVisible()) m_options.push_back(&option);
    });
}

void ChatSettingFrame::_setText() {
    constexpr int Title = 36570, Alliance = 36000;
    SetTitle(GetTextInfo(Title));
    WriteTexts(*this, {{"OKCanvs.Label", Phrase::Ok}, {"OKCanvs.Txt", Phrase::Ok}});
    for (D_Canvas* option : m_options) {
        const E_ChatFrameTab tab{option->getTag()};
        option->TextId("Label", tab == ChatTab_Alliance ? Alliance : InfoOf(tab).label);
    }
}

void ChatSettingFrame::_initData() {
    // The shift binds tighter than the &. A setting of 5, binary 101, ticks the first and the
    // third option.
    for (size_t n = 0; n < m_options.size(); ++n)
        m_options[n]->Visible("CheckCanvs.ImgChk", g_nChatChannelOpen >> n & 1);
}

void ChatSettingFrame::_confirm() {
    // Built anew from 0, so that channels without a tick drop out.
    g_nChatChannelOpen = 0;
    for (size_t n = 0; n < m_options.size(); ++n)
        if (m_options[n]->Get("CheckCanvs.ImgChk")->isVisible()) g_nChatChannelOpen |= 1 << n;
    my<Player_Chat>()->SaveChatList();
    NC::Notify(ChatStripRestarted);
    Close(true);
}
