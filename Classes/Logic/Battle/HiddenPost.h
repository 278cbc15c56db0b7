#pragma once

class Building;
class PlayerBase;
struct EctypeBuilding;

// A guard's post that can't be seen or attacked. The guard looks out for intruders from there.
void PushHiddenPost(PlayerBase& side, const EctypeBuilding& data, Building* post);
