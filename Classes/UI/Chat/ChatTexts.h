#pragma once
#include "Classes/Logic/Player/SocialHeroInfo.h"

std::string EmojiFile(const std::string& name);           // "": it names no picture
std::string HeroLink(const SOCIAL_HEROINFO& hero);        // his name in brackets; "": there is no such hero
std::string ParseSocialChatMsg(const std::string& text);  // ready-made phrases travel as numbers
int SocialPhraseOf(const std::string& text);              // 0: it isn't one
