#pragma once

// Whether what comes by mail finds room there; says so if not. Ask before a claim or a purchase that is sent by mail.
bool HasMailRoom(int letters = 1);
