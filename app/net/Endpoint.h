// One operation of a server, called like a function: WebMgr::Login(request, {this, &LoginPanel::OnLogin}).
// Whoever calls one includes the records it takes; see WebConnector.h for what becomes of a request.
#pragma once
#include "app/net/UriName.h"
#include "app/net/WebConnector.h"

namespace app {

enum class Server { Api, Account, Order, Image, Vivo };
std::string addressOf(Server server, const char* path);

template <class Request, class Reply> struct Endpoint {
  Server server;
  const char* path;
  void operator()(const Request& request, Handler<const Reply&> callBack = {}, Handler<> callBackError = {}) const {
    WebConnector::HttpSendServer<Reply>(addressOf(server, path), request, callBack, callBackError);
  }
  // For what the child can do without: when no answer comes it fails, and no panel asks to try again.
  void Quietly(const Request& request, Handler<const Reply&> callBack = {}) const {
    const std::string url = addressOf(server, path);
    WebConnector::Send({.url = url,
                        .fill = WebConnector::JsonBody(request),
                        .done = WebConnector::Finish(url, callBack, {}),
                        .isQuiet = true});
  }
};
template <class Reply> struct FileEndpoint {  // a JSON file of the image server
  const char* path;
  void operator()(Handler<const Reply&> callBack) const {
    WebConnector::HttpGetServer<Reply>(addressOf(Server::Image, path), callBack);
  }
};

}  // namespace app
