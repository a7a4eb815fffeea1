/*
 * Holds the one Z_Application of the process, built on the first call.
 */
#include "host/module/Z_VeskApplication.h"

Z_Application &ZGetVeskApplication() {
    static Z_Application application;
    return application;
}
