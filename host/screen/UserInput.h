// Keys and clicks reach the window that their user means. Who types fast is ahead of the windows, with a server far away by
// several keys: Qt would give them to the dialog that closes, or to the window under the one that opens. So each waits for what
// the one before it does. Then a key goes to where the focus is, and a click to its window.
#pragma once

class QDialog;

void ZWatchInput();
// Until a dialog that was just shown has the focus, or one that was just hidden has lost it.
void ZAwaitFocus(const QDialog &dialog);
