#include "drawing/changes/surface_client.h"

namespace orv {

TZWDeSurfaceClient::~TZWDeSurfaceClient() {
  if (FClients) FClients->UnRegisterClient(*this);
}

void TZWDeSurfaceClients::RegisterClient(TZWDeSurfaceClient& client) {
  if (client.FClients == this) return;
  if (client.FClients) client.FClients->UnRegisterClient(client);
  FList.Add(client);
  client.FClients = this;
  client.FSender = &FSurface;
}

void TZWDeSurfaceClients::UnRegisterClient(TZWDeSurfaceClient& client) {
  if (client.FClients != this) return;
  FList.Remove(client);
  client.FClients = nullptr;
  client.FSender = nullptr;
}

void TZWDeSurfaceClients::UnRegisterAllClients() {
  while (TZWDeSurfaceClient* const client = GetClient(GetClientCount() - 1))
    UnRegisterClient(*client);
}

}  // namespace orv
