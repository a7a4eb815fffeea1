// Readers that are still to come: whoever writes one takes its line away.
#include "Konstruktionsservices.h"
#include "ZSarvelinService.h"

Answer ZSarvelinService::FillChooserHersteller(ServiceContext &) { return nullptr; }
Answer ZSarvelinService::FillChooserData(ServiceContext &) { return nullptr; }
