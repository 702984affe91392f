// The connections to which the user has agreed, kept for all labels.
#include <QCryptographicHash>
#include <QFile>
#include <QSet>

#include "common/computer/system_folders.h"
#include "model/document/database/connection_string.h"
#include "model/document/database/login.h"

namespace orv {
namespace {

TReachHandler reachHandler;

// Returns the digests of the connections to which the user has agreed. They are also kept in
// memory, so that they count until the program ends if the file cannot be written.
QSet<QByteArray>& Agreements() {
  static QSet<QByteArray> digests;
  return digests;
}

QString FileName() {
  return TzelSystemFolders().GetZelUserIniFilePath() + QStringLiteral("allowed_databases");
}

// Returns a digest of the connection without the password, because the digest would help to guess
// it.
QByteArray DigestOf(TConnectionString connection) {
  for (const QStringView key : {u"Password", u"PWD", u"Extended Properties"})
    connection.Remove(key);
  return QCryptographicHash::hash(connection.Text().toUtf8(), QCryptographicHash::Sha256).toHex();
}

bool HasAgreed(const QByteArray& digest) {
  if (Agreements().contains(digest)) return true;
  QFile file(FileName());
  return file.open(QIODevice::ReadOnly) && file.readAll().split('\n').contains(digest);
}

}  // namespace

void SetReachHandler(TReachHandler handler) {
  reachHandler = std::move(handler);
}

bool MayReach(const TConnectionString& connection, const TDatabasePlace& place) {
  if (!reachHandler || HasAgreed(DigestOf(connection))) return true;
  if (!reachHandler(place)) return false;
  RememberAgreement(connection);
  return true;
}

void RememberAgreement(const TConnectionString& connection) {
  const QByteArray digest = DigestOf(connection);
  if (HasAgreed(digest)) return;
  Agreements().insert(digest);
  QFile file(FileName());
  if (file.open(QIODevice::Append)) file.write(digest + '\n');
}

}  // namespace orv
