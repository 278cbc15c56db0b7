#pragma once

// True if that many letters fit into the player's mailbox; otherwise the player is told. Ask before a claim or a
// purchase that is sent by mail.
bool HasMailRoom(int letters = 1);
