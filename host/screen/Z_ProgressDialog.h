// What the user sees of running work: its text, a bar, a button to cancel as soon as the work can be cancelled, and the
// lines of its log. It stays until the work has ended, for the work may ask the user something meanwhile.
#pragma once

#include "host/jobs/Z_WorkerThread.h"

// Shows it on the screen thread and returns when the user has seen enough.
void ZShowProgress(const QString &titleKey, Z_WorkerThread &worker, const Z_ThreadProgressDlgSettings &settings);
