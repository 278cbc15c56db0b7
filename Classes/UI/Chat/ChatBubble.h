// How the lines of all chats look: a bubble is as large as its text, and the player's own lines mirror those of others.
// In the view the newest line is at the lower edge.
#pragma once
#include "engine/Std.h"

class D_Canvas;
class D_ScrollViewEx;
struct ChatLine;
struct HeadInfo;

constexpr size_t KeptChatLines = 50;  // of each channel
constexpr int AboveChatLines = -5;    // priority of buttons over the lines, which take touches, too

ChatLine SaidBy(i64 user, const std::string& name, const std::string& text, HeadInfo head);
void FitChatBubble(D_Canvas& line, const std::string& text, int widest = 500);
void FillChatSpeaker(D_Canvas& line, const ChatLine& said, float right);  // right: how far the player's own lines reach
bool ArrangeChatLines(D_ScrollViewEx& view, const D_Canvas* added);  // false: the player reads older lines, further up
