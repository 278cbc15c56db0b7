#pragma once
#include <functional>

// A battle for which nobody is chosen says so and opens its line-up, whose button then leads on to the battle:
//   if (TeamFirst(heroes.empty(), [] { CampTeam::m_pThis->Show(true); }, [] { Camp::m_pThis->Attack(); })) return;
constexpr int TeamFirstText = 34343;
bool TeamFirst(bool isEmpty, const std::function<void()>& showLineUp, std::function<void()> battle = {},
               int textId = TeamFirstText);
bool HomeTeamFirst(std::function<void()> battle);  // for modes that take the team of his city

// What a line-up that is just being opened leads on to; mostly nothing.
std::function<void()> TakeAwaitedBattle();
