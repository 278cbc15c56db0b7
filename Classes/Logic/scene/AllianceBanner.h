#pragma once

class INode;
union MSG_RESP_CONSORTIAMYSELF;

// Shows an alliance's banner over one of its buildings. False: the alliance has no banner, and a former one is taken
// down.
bool ShowAllianceBanner(INode* building, const MSG_RESP_CONSORTIAMYSELF& alliance, bool withName);
