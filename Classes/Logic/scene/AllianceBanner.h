#pragma once

class INode;
union MSG_RESP_CONSORTIAMYSELF;

// The banner of an alliance over one of its buildings, with the alliance's name or without. False: it has none, and
// what hung there is taken down.
bool ShowAllianceBanner(INode* building, const MSG_RESP_CONSORTIAMYSELF& alliance, bool withName);
