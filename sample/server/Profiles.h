#pragma once
#include "Classes/Logic/Player/Player_Profile.h"
#include "Classes/Logic/Player/SocialHeroInfo.h"
#include "sample/server/Server.h"

namespace sample {

// Why a player can't have a name, as message 1061 says it.
enum E_Name : u8 { Name_Fine, Name_Empty, Name_Odd, Name_Taken = 5, Name_NoTag };
constexpr size_t LongestName = 31;  // bytes; others see no more of it
E_Name checkName(Server& server, const std::string& user, const std::string& name);
void setName(Client& client, const std::string& name);

std::string lower(std::string text);  // names differ by more than capitals

HeadInfo headOf(const Json::Value& player);
SOCIAL_HEROINFO heroCard(const Json::Value& player, const Json::Value& hero);  // the hero as others see him
std::vector<std::string> everybody(Server& server);                            // players and neighbours with a city

}  // namespace sample
