// The campaign's stages, for all modes that fight in their cities.
#pragma once
#include "Classes/Net/NetCenter/DungenHandler.h"
#include "sample/server/Server.h"
#include "sample/server/Table.h"

namespace sample {

Row stageOf(int id);  // null: there is none
bool isOpen(Client& client, Row stage);
Json::Value cityOf(Row stage);
std::vector<EctypeBuilding> buildingEntries(const Json::Value& city);
std::vector<MSG_RESP_ECTYPESOLDIER::Garrison> garrisonEntries(const Json::Value& city);
// `id`: the battle's number in the client and in its Outcome.
void fightStage(Client& client, const std::string& mode, int id, const Json::Value& city);

void fightChallenge(Client& client, int id, bool revives);  // one of the stages beside the campaign

}  // namespace sample
