#pragma once
#include "Classes/Net/NetCenter/ConsortiaRecord.h"

void RequestConsortiaMySelf();
void RequestEditConsortiaName(const std::string& name);
void RequestConsortiaPresent(int kind, int amount);  // kind 1: hero shards, 2: items
void RequestConsortiaDelMember(i64 member);          // the user himself: leaves the alliance
void RequestConsortiaGiven(i64 member);              // hands him the leadership

// The user's own alliance.
void RequestJoinConsortia(int alliance, int mode);
