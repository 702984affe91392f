// Asks the user before the program ends while it is sending a job to a printer, because that would
// interrupt the job.
#pragma once

#include <QString>

#include "zelcorepluginframework_export.h"

class QWidget;

namespace orv {

// Returns whether the program may end. The user is only asked while a job is being sent.
ZELCOREPLUGINFRAMEWORK_EXPORT bool MayInterruptJob(QWidget* parent, const QString& title);

}  // namespace orv
