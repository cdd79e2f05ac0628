Console.Error.WriteLine("The local game server is still missing.");
return 1;
