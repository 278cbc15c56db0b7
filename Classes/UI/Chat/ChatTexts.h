#pragma once
#include "Classes/Logic/Player/SocialHeroInfo.h"

std::string EmojiFile(const std::string& name);           // "": no emoji has that name
std::string HeroLink(const SOCIAL_HEROINFO& hero);        // the hero's name in brackets; "": there is no such hero
std::string ParseSocialChatMsg(const std::string& text);  // turns the numbers of ready-made phrases into text
int SocialPhraseOf(const std::string& text);              // number of the ready-made phrase; 0: none
