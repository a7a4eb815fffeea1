// Messages of the use cases.
#pragma once

// Tells the user why something is refused: the keys of the text and of the window's title.
void Refuse(const char *textKey, const char *captionKey);
