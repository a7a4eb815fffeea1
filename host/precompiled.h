// What nearly every source reads, parsed once.
#pragma once

#include "data/TableObject.h"

#include <QApplication>
#include <QtWidgets>

#include <algorithm>
#include <functional>
#include <map>
