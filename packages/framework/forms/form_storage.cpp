#include "packages/framework/forms/form_storage.h"

#include <QWidget>

#include "common/files/ini_file.h"

namespace orv {
namespace {

const QString kPlacement = QStringLiteral("Placement");

}  // namespace

bool TFormStorage::RestorePlacement() {
  return FWindow.restoreGeometry(QByteArray::fromBase64(ReadString(kPlacement).toLatin1()));
}

void TFormStorage::SavePlacement() {
  WriteString(kPlacement, QString::fromLatin1(FWindow.saveGeometry().toBase64()));
}

QString TFormStorage::ReadString(const QString& key, const QString& defaultValue) const {
  return AppStorage ? AppStorage->ReadString(FWindow.objectName(), key, defaultValue)
                    : defaultValue;
}

double TFormStorage::ReadFloat(const QString& key, double defaultValue) const {
  return AppStorage ? AppStorage->ReadFloat(FWindow.objectName(), key, defaultValue) : defaultValue;
}

bool TFormStorage::ReadBool(const QString& key, bool defaultValue) const {
  const QString text = ReadString(key).toUpper();
  if (text == u"TRUE" || text == u"YES" || text == u"Y") return true;
  if (text == u"FALSE" || text == u"NO" || text == u"N") return false;
  return defaultValue;
}

void TFormStorage::WriteString(const QString& key, const QString& value) {
  if (AppStorage) AppStorage->WriteString(FWindow.objectName(), key, value);
}

void TFormStorage::WriteFloat(const QString& key, double value) {
  if (AppStorage) AppStorage->WriteFloat(FWindow.objectName(), key, value);
}

void TFormStorage::WriteBool(const QString& key, bool value) {
  WriteString(key, value ? QStringLiteral("TRUE") : QStringLiteral("FALSE"));
}

}  // namespace orv
