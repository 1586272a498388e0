"""The other end of a socket, from a library that is not ours. For Debian's own Python.

peer.py serve PORT [CERTIFICATE]   prints its port (0: any) and serves until it is killed
peer.py visit ORIGIN               plays a client of our server; fails when anything is amiss
"""
import asyncio
import json
import socket
import ssl
import sys

import aiohttp
import socketio
from aiohttp import web
from engineio import asyncio_socket, packet


async def serve(port, certificate=None):
    server = socketio.AsyncServer(async_mode="aiohttp", transports=["websocket"], ping_interval=0.1, ping_timeout=60)

    @server.event
    async def echo(sid, *arguments):
        await server.emit("echo", arguments, to=sid)

    @server.event
    async def raw(sid, text, times):  # as the content of an engine.io message; no text: bytes
        await server.eio.send(server.manager.eio_sid_from_sid(sid, "/"), text * times or b"42[]")

    receive = asyncio_socket.AsyncSocket.receive

    async def tell_of_pongs(line, received):
        await receive(line, received)
        if received.packet_type == packet.PONG:
            await server.emit("pong")

    asyncio_socket.AsyncSocket.receive = tell_of_pongs
    server.async_handlers = False  # one after the other

    app = web.Application()
    server.attach(app)
    runner = web.AppRunner(app)
    await runner.setup()
    tls = None
    if certificate:
        tls = ssl.SSLContext(ssl.PROTOCOL_TLS_SERVER)
        tls.load_cert_chain(certificate)
    listener = socket.create_server(("127.0.0.1", int(port)))
    await web.SockSite(runner, listener, ssl_context=tls).start()
    print(listener.getsockname()[1], flush=True)
    await asyncio.sleep(120)  # never outlives a test that has crashed


async def visit(origin):
    player = {"device_id": "python", "user_id": 0}
    async with aiohttp.ClientSession() as session:

        async def post(protocol, **form):
            async with session.post(f"{origin}/apix/{protocol}", data=player | form) as reply:
                return (await reply.json())["data"]

        player["user_id"] = (await post("user_login_by_device_id"))["user_id"]
        await post("team_join", team_id=1)

    client, heard = socketio.AsyncClient(reconnection=False), asyncio.Queue()
    client.on("*", lambda event, result: heard.put_nowait((event, result)))
    await client.connect(origin, transports=["websocket"], wait_timeout=30)

    async def ask(event, **payload):
        await client.emit(event, json.dumps(payload, ensure_ascii=False))
        while True:
            name, result = await asyncio.wait_for(heard.get(), 30)
            if name == event + "_result" and (name != "team_chat_send_message_result" or
                                              result["data"]["user_id"] == player["user_id"]):
                assert result["status"] == 0, result
                return result["data"]

    await ask("user_connect_socket", **player)
    await ask("team_join_topic", team_id=1)
    assert (await ask("team_chat_send_message", team_id=1, msg="Grüße 🍩"))["msg"] == "Grüße 🍩"
    print("said", flush=True)
    await asyncio.get_running_loop().run_in_executor(None, sys.stdin.read)  # while the server pings
    assert "Grüße 🍩" in [each["msg"] for each in await ask("team_get_current_message", team_id=1)]
    await client.disconnect()
    print("done", flush=True)


asyncio.run({"serve": serve, "visit": visit}[sys.argv[1]](*sys.argv[2:]))
