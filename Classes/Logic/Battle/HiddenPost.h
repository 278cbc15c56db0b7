#pragma once

class Building;
class PlayerBase;
struct EctypeBuilding;

// Where somebody stands without a post to be seen or attacked. He looks out for intruders from there.
void PushHiddenPost(PlayerBase& side, const EctypeBuilding& data, Building* post);
