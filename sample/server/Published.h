// What operators tell all players: FOLDER/published.xml joins the configuration that clients read before they log in,
//   <Config><Update><isMaintain>1</isMaintain><Message>Back at noon.</Message></Update></Config>
// and FOLDER/published/ holds files to fetch, such as /published/1.1.0.zip.
#pragma once
#include <tinyxml2.h>

#include "sample/server/Server.h"

namespace sample {
void configure(Server& server, tinyxml2::XMLDocument& configuration);
std::string textOf(tinyxml2::XMLDocument& configuration, const char* section, const char* name);  // "": there is none
}  // namespace sample
