// What operators tell all players: FOLDER/published.xml joins the configuration that clients read before they log in,
//   <Config><Update><isMaintain>1</isMaintain><Message>Back at noon.</Message></Update></Config>
// and FOLDER/published/ holds files to fetch, such as /published/1.1.0.zip.
// Of a file with a mistake the terminal hears once. What held before holds on; a server that starts with one keeps the
// game closed.
#pragma once
#include <tinyxml2.h>

#include "sample/server/Server.h"

namespace sample {
std::string published(const Server& server);  // the file's text, or what holds in its place; "": there is none
void configure(Server& server, tinyxml2::XMLDocument& configuration);
std::string textOf(tinyxml2::XMLDocument& configuration, const char* section, const char* name);  // "": there is none
}  // namespace sample
