// Readers that are still to come: whoever writes one takes its line away.
#include "ZSarvelinService.h"

Answer ZSarvelinService::FillChooserData(ServiceContext &) { return nullptr; }
