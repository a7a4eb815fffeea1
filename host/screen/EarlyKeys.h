// Who types fast is ahead of the windows, with a server far away by several keys. Qt would give them to the dialog that closes,
// or to the window under the one that opens. They wait for the next window, and each for what the one before it does.
#pragma once

class QDialog;

// Keeps them until a dialog that was just shown has the focus, or one that was just hidden has lost it.
void ZKeepEarlyKeys(const QDialog &dialog);
