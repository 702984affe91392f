// A document keeps its own copy of each device that it was printed on, with its own settings.
#pragma once

#include <QByteArray>
#include <QString>

namespace orv {

class TzelCustomDevice;
class TzelObjectsDB;

// Returns the document's device with the native device's name, and adds it when it is missing. A
// new device of a label from the catalogue gets the sensor that suits the media.
TzelCustomDevice& AddDocumentDevice(TzelObjectsDB& document, const TzelCustomDevice& nativeDevice);

// Returns the document's device for the installed printer, and adds it when it is missing. A new
// one gets the job settings `devMode`, which were made for the paper of `devModeRotation`. Its
// paper follows the label's size and rotation, unless the user has chosen another paper.
TzelCustomDevice& AddDocumentDevice(TzelObjectsDB& document, const QString& printerName,
                                    const QByteArray& devMode, int devModeRotation, int rotation);

}  // namespace orv
