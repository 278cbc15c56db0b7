#pragma once
#include <functional>

// For battles without a chosen team: tells the player so and opens the line-up, whose button then leads on to the
// battle:
//   if (TeamFirst(heroes.empty(), [] { CampTeam::m_pThis->Show(true); }, [] { Camp::m_pThis->Attack(); })) return;
constexpr int TeamFirstText = 34343;
bool TeamFirst(bool isEmpty, const std::function<void()>& showLineUp, std::function<void()> battle = {},
               int textId = TeamFirstText);
bool HomeTeamFirst(std::function<void()> battle);  // for modes that use the team of the player's city

// Returns the battle that waits for a line-up which is just being opened; mostly none.
std::function<void()> TakeAwaitedBattle();
