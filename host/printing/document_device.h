// The copies of devices in a document. Each device on which the document was printed has its own
// settings there.
#pragma once

#include <QByteArray>
#include <QString>

namespace orv {

class TzelCustomDevice;
class TzelObjectsDB;

// Returns the document's device with the name of the native device. Adds it if it is missing. In a
// label from the catalogue, a new device gets the sensor for the label's media.
TzelCustomDevice& AddDocumentDevice(TzelObjectsDB& document, const TzelCustomDevice& nativeDevice);

// Returns the document's device for the installed printer. Adds it if it is missing. A new device
// gets the job settings `devMode`, which were created for a paper with the rotation
// `devModeRotation`. Its paper is adapted to the label's size and rotation, unless the user has
// selected another one.
TzelCustomDevice& AddDocumentDevice(TzelObjectsDB& document, const QString& printerName,
                                    const QByteArray& devMode, int devModeRotation, int rotation);

}  // namespace orv
