// The module's use cases, as the host knows them.
#pragma once

class IWorkSpace;

void RegisterUseCases(IWorkSpace *workspace);
