// The insert heights of the edited box. They are part of it at once, so that there is nothing to confirm.
#pragma once

#include "Sarvelin/screens/Dialogs.h"
#include "Sarvelin/usecases/Z_Uc_KastenSystem.h"

class Z_Pac_ListeKastenGrenzMasse : public ListenSeite<Z_Uc_KastenSystem> {
public:
    explicit Z_Pac_ListeKastenGrenzMasse(Z_Pac_Basis *parent);
};
