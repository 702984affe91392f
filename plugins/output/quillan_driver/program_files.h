// Where a request's files go, and the folders of a memory card. All of it throws Ezel.
#pragma once

#include <QByteArray>
#include <QString>

namespace orv {

struct TzelPrintQty;

// Both refuse a request without a folder, and a label name that is empty or has a folder.
QString ProgramFileName(const TzelPrintQty& qty);
QString ReplaceTemplateFileName(const TzelPrintQty& qty);

// When it fails, a file of that name stands as it was.
void WriteProgramFile(const QString& fileName, const QByteArray& bytes);

// Makes those that are missing. With FormatCard they are emptied first.
void PrepareCardFolders(const TzelPrintQty& qty);

}  // namespace orv
