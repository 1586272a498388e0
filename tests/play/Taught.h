#pragma once

// The player has accepted the terms and seen every tutorial, and got nothing for it.
void Teach();
